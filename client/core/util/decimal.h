#pragma once
#include "base/decimal.h"
#include "client/names.h"

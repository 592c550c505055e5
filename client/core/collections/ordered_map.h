#pragma once
#include "base/ordered_map.h"
#include "client/names.h"

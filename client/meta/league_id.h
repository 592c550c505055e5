#pragma once
#include "protocol/league.h"
#include "client/names.h"

#pragma once
#include "protocol/reward_type.h"
#include "client/names.h"

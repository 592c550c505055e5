#pragma once
#include "protocol/game_config.h"
#include "client/names.h"

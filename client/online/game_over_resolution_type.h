#pragma once
#include "protocol/game_over.h"
#include "client/names.h"

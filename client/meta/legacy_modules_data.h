#pragma once
#include "protocol/trophy_road.h"
#include "client/names.h"

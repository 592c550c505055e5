#pragma once
#include "protocol/purchase_stats.h"
#include "client/names.h"

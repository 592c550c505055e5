#pragma once
#include "protocol/user_data.h"
#include "client/names.h"

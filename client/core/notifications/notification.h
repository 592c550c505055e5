#pragma once
#include "protocol/notification.h"
#include "client/names.h"

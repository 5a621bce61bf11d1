// How far the phone has come with its call server, as SERVICESTAT tells it.
#pragma once

#include "manager/data/setting.h"

enum class ServiceState : uint16_t { NONE, SEARCHING, DISCOVERED, REGISTERED, CONNECTED };  // by a signalling channel

inline ServiceState serviceState() {
    return static_cast<ServiceState>(setting<eDATA_SERVICESTAT>());
}

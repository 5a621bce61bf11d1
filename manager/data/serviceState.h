// How far the phone has come with its call server: the setting SERVICESTAT. If the phone looks for a server during a
// call, the former state stays.
#pragma once

#include "manager/data/setting.h"

enum class ServiceState : uint16_t {
    NONE,        // registration has not begun, or was ended
    SEARCHING,   // asks the call servers of its list
    DISCOVERED,  // a call server has answered
    REGISTERED,
    CONNECTED,  // registered, and the signalling channel is open
};

inline ServiceState serviceState() {
    return static_cast<ServiceState>(setting<eDATA_SERVICESTAT>());
}

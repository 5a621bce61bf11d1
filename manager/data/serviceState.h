// How far the phone has come with its call server: the setting SERVICESTAT.
#pragma once

#include "manager/data/setting.h"

enum class ServiceState : uint16_t {
    NONE,        // registration has not begun, or was ended
    SEARCHING,   // a call server was asked in vain, and the search goes on. Set only outside a call
    DISCOVERED,  // a call server has answered; the phone has yet to register, or must do so again
    REGISTERED,  // the signalling channel is not open yet, or was lost, perhaps together with the registration
    CONNECTED,   // registered; the signalling channel is open, or opens on a connection that the server has made
};

inline ServiceState serviceState() {
    return static_cast<ServiceState>(setting<eDATA_SERVICESTAT>());
}

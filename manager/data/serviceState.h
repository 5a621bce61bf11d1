// The state of the phone's registration with a call server: the setting SERVICESTAT.
#pragma once

#include "manager/data/setting.h"

enum class ServiceState : uint16_t {
    NONE,        // registration has not begun, or was ended
    SEARCHING,   // a call server has not replied, and the search continues; never set during a call
    DISCOVERED,  // a call server has replied; the phone has yet to register, or must register again
    REGISTERED,  // the signalling channel is not open yet, or was lost, possibly together with the registration
    CONNECTED,   // registered; the signalling channel is open, or is being opened on a connection from the server
};

inline ServiceState serviceState() {
    return static_cast<ServiceState>(setting<eDATA_SERVICESTAT>());
}

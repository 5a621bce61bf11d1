// The state of the phone's registration.
#pragma once

enum RASState : int {
    CURRENT_STATE_IDLE = 0,      // inactive, or looking for a server
    CURRENT_STATE_GCF_DONE = 1,  // a server has confirmed a discovery, and the phone is registering there

    // The phone is registered. The states 5 to 8 only occur with a server that opens the signalling connection itself.
    CURRENT_STATE_REGISTERED = 4,
    CURRENT_STATE_ARJ_DONE = 5,  // the server has refused to open the connection, or has not answered
    CURRENT_STATE_ARQ_SENT = 6,  // the phone has asked the server to open the connection
    CURRENT_STATE_ACF_DONE = 7,  // the server has agreed to open the connection
    // The server has opened a second connection, and the phone checks whether the first one's server is still there.
    STATE_ARE_UTHERE = 8,

    CURRENT_STATE_TCP_FAILED = 9,    // the signalling connection could not be opened, or the server has reset it
    CURRENT_STATE_UREG_DONE = 10,    // the phone or the server has ended the registration
    CURRENT_STATE_KA_REJECTED = 12,  // the server does not know the phone or its call: the phone must register again
};

constexpr const char* nameOf(RASState state) {
    switch (state) {
        case CURRENT_STATE_IDLE:
            return "idle";
        case CURRENT_STATE_GCF_DONE:
            return "discovered";
        case CURRENT_STATE_REGISTERED:
            return "registered";
        case CURRENT_STATE_ARJ_DONE:
            return "registered, connection refused";
        case CURRENT_STATE_ARQ_SENT:
            return "registered, connection requested";
        case CURRENT_STATE_ACF_DONE:
            return "registered, connection confirmed";
        case STATE_ARE_UTHERE:
            return "registered, second connection";
        case CURRENT_STATE_TCP_FAILED:
            return "connection failed";
        case CURRENT_STATE_UREG_DONE:
            return "unregistered";
        case CURRENT_STATE_KA_REJECTED:
            return "forgotten by the server";
    }
    return "";
}

constexpr bool isRegisteredState(RASState state) {
    return state >= CURRENT_STATE_REGISTERED && state <= STATE_ARE_UTHERE;
}

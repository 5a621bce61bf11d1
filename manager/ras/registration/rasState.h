// How far the phone has come with its registration.
#pragma once

enum RASState : int {
    CURRENT_STATE_IDLE = 0,      // nothing goes on, or the phone is asking for a server
    CURRENT_STATE_GCF_DONE = 1,  // a server has answered, and the phone is registering there

    // The phone is registered. All but the first are for servers that open the signalling connection themselves.
    CURRENT_STATE_REGISTERED = 4,
    CURRENT_STATE_ARJ_DONE = 5,  // the server refuses to open a connection, or does not answer
    CURRENT_STATE_ARQ_SENT = 6,  // the phone has asked for one
    CURRENT_STATE_ACF_DONE = 7,  // the server has agreed to open one
    STATE_ARE_UTHERE = 8,        // a second one has come, and the phone asks its server if it is still there

    CURRENT_STATE_TCP_FAILED = 9,    // the signalling connection has failed
    CURRENT_STATE_UREG_DONE = 10,    // the phone or the server has ended the registration
    CURRENT_STATE_KA_REJECTED = 12,  // the server does not know the phone or its call: the phone must register again
};

constexpr bool isRegisteredState(RASState state) {
    return state >= CURRENT_STATE_REGISTERED && state <= STATE_ARE_UTHERE;
}

// How far the registration has come.
#pragma once

enum RASState : int {
    CURRENT_STATE_IDLE = 0,  // also while it asks for a server
    CURRENT_STATE_GCF_DONE = 1,

    // Registered:
    CURRENT_STATE_REGISTERED = 4,
    CURRENT_STATE_ARJ_DONE = 5,
    CURRENT_STATE_ARQ_SENT = 6,
    CURRENT_STATE_ACF_DONE = 7,
    STATE_ARE_UTHERE = 8,  // the server has opened a second connection, and is asked whether the first still stands

    CURRENT_STATE_TCP_FAILED = 9,
    CURRENT_STATE_UREG_DONE = 10,
    CURRENT_STATE_KA_REJECTED = 12,
};

constexpr bool isRegisteredState(RASState state) {
    return state >= CURRENT_STATE_REGISTERED && state <= STATE_ARE_UTHERE;
}

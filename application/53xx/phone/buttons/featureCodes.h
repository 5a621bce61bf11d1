// The types that the call server gives to buttons, as far as the phone treats them specially.
#pragma once

#include <initializer_list>

enum FeatureCode : int {
    FEATURE_NONE = 0,
    FBID_PRIMCA = 6,  // a call appearance of the phone's own extension
    FEATURE_EXCLUSION = 21,
    FEATURE_DIRECTORY = 34,  // its display wakes the phone
    FEATURE_SEND_ALL_CALLS = 35,
    FEATURE_SEND_ALL_CALLS_OF_GROUP = 36,
    FEATURE_SILENT_APPEARANCE = 39,  // a call on it does not turn the page
    FEATURE_AUX_WORK = 52,
    FEATURE_COVERAGE = 72,
    FEATURE_FORWARD = 74,
    FEATURE_FORWARD_WHEN_BUSY = 84,
    FEATURE_QUEUE_CALLS = 86,
    FEATURE_QUEUE_TIME = 87,
    FEATURE_AFTER_CALL = 91,
    FEATURE_AUTO_IN = 92,
    FEATURE_MANUAL_IN = 93,
    FEATURE_RELEASE = 94,
    FEATURE_NIGHT_SERVICE = 99,
    FEATURE_CALLER_INFO = 141,
    FEATURE_OWN_SET_UP_RULES = 151,  // while it is on, line keys have no part in conferences and transfers
    FEATURE_AGENT_ID = 211,
    FEATURE_USER_INFO = 228,
    FEATURE_LOGOUT_OVERRIDE = 303,
    FEATURE_ENHANCED_FORWARD = 304,
    FEATURE_TEAM_BUTTON = 305,
    FEATURE_CONFERENCE_DISPLAY = 325,
    FEATURE_SWAP = 327,
    FEATURE_SILENCE_PARTY = 328,
    FEATURE_RING_ANOTHER_PHONE = 335,
    FEATURE_LIMIT_CALLS = 345,
};

// Those that send calls elsewhere: they stand in the forwarding view and light its lamp.
constexpr bool IsFeatureStatusCode(int code) {
    for (const int forwarding : {FEATURE_SEND_ALL_CALLS, FEATURE_SEND_ALL_CALLS_OF_GROUP, FEATURE_COVERAGE,
                                 FEATURE_FORWARD, FEATURE_FORWARD_WHEN_BUSY, FEATURE_NIGHT_SERVICE,
                                 FEATURE_ENHANCED_FORWARD, FEATURE_RING_ANOTHER_PHONE, FEATURE_LIMIT_CALLS})
        if (code == forwarding)
            return true;
    return false;
}

// What an agent of a call centre is doing.
constexpr bool isWorkMode(int code) {
    return code == FEATURE_AUX_WORK || code == FEATURE_AFTER_CALL || code == FEATURE_AUTO_IN ||
           code == FEATURE_MANUAL_IN;
}

// The features of the call server's buttons that the phone handles specially.
#pragma once

#include <initializer_list>

enum FeatureCode : int {
    FEATURE_NONE = 0,
    FBID_PRIMCA = 6,              // a call appearance of the phone's own extension
    FEATURE_EXCLUSION = 21,       // keeps other phones with the same line out of the call
    FEATURE_DIRECTORY = 34,       // looks up names. When its lamp comes on, the phone is treated as in use
    FEATURE_SEND_ALL_CALLS = 35,  // sends new calls elsewhere
    FEATURE_SEND_ALL_CALLS_OF_GROUP = 36,
    // A call appearance on which a new outgoing call does not move the cursor, though its select lamp may.
    FEATURE_UNFOLLOWED_APPEARANCE = 39,
    FEATURE_AUX_WORK = 52,  // the agent does other work, and accepts no calls
    FEATURE_COVERAGE = 72,
    FEATURE_FORWARD = 74,
    FEATURE_FORWARD_WHEN_BUSY = 84,
    FEATURE_QUEUE_CALLS = 86,  // its lamp shows an agent that calls are waiting
    FEATURE_QUEUE_TIME = 87,   // its lamp shows an agent that a call has been waiting for a long time
    FEATURE_AFTER_CALL = 91,   // the agent is still working on the last call, and accepts no new one
    FEATURE_AUTO_IN = 92,      // the agent accepts calls
    FEATURE_MANUAL_IN = 93,    // the agent accepts calls
    FEATURE_RELEASE = 94,      // ends the call of an agent
    FEATURE_NIGHT_SERVICE = 99,
    FEATURE_CALLER_INFO = 141,       // like FEATURE_USER_INFO, and preferred if AGTCALLINFOSTAT is 1
    FEATURE_OWN_SET_UP_RULES = 151,  // while it is on, the phone does not predict what line keys and "Drop" do
    FEATURE_AGENT_ID = 211,          // shows the agent's id or statistics
    FEATURE_USER_INFO = 228,         // shows the digits that the caller has entered
    FEATURE_LOGOUT_OVERRIDE = 303,   // while its lamp is on, the agent's title line shows the icon for a forced log-out
    FEATURE_ENHANCED_FORWARD = 304,  // configured by dialling
    FEATURE_TEAM_BUTTON = 305,       // for the phone of a team member, and shows whether it is busy
    FEATURE_CONFERENCE_DISPLAY = 325,  // each press displays another party of the conference
    FEATURE_SWAP = 327,                // swaps the held and the new call of a conference or transfer
    FEATURE_SILENCE_PARTY = 328,       // mutes the party that was displayed last
    FEATURE_RING_ANOTHER_PHONE = 335,
    FEATURE_LIMIT_CALLS = 345,
};

// Returns whether the feature changes where calls ring, or limits them. Such buttons are listed in the forwarding view,
// and light the key "Forward".
constexpr bool IsFeatureStatusCode(int code) {
    for (const int forwarding : {FEATURE_SEND_ALL_CALLS, FEATURE_SEND_ALL_CALLS_OF_GROUP, FEATURE_COVERAGE,
                                 FEATURE_FORWARD, FEATURE_FORWARD_WHEN_BUSY, FEATURE_NIGHT_SERVICE,
                                 FEATURE_ENHANCED_FORWARD, FEATURE_RING_ANOTHER_PHONE, FEATURE_LIMIT_CALLS})
        if (code == forwarding)
            return true;
    return false;
}

// Returns whether the feature is a work mode of a call-centre agent.
constexpr bool isWorkMode(int code) {
    return code == FEATURE_AUX_WORK || code == FEATURE_AFTER_CALL || code == FEATURE_AUTO_IN ||
           code == FEATURE_MANUAL_IN;
}

// What the phone screen can show.
#pragma once

enum class PhoneView {
    calls,  // the home view: the call appearances
    features,
    forwarding,
    editDial,
    conference,  // its parties
    native,      // the one appearance of a phone without a user
    greetings,
    logOut,
};

// As other applications know them: with the layout.
enum ViewNumber {
    VIEW_CALLS = 0,
    VIEW_EDIT_DIAL = 1,
    VIEW_FEATURES = 2,
    VIEW_CALLS_IN_COLUMNS = 3,
    VIEW_FEATURES_IN_COLUMNS = 4,
    VIEW_CONFERENCE = 6,
    VIEW_FORWARDING = 7,
    VIEW_AGENT_CALLS = 8,
    VIEW_AGENT_CALLS_IN_COLUMNS = 9,
    VIEW_NATIVE = 10,
    VIEW_GREETINGS = 11,
    VIEW_AGENT_EDIT_DIAL = 12,
    VIEW_LOG_OUT = 13,
};

// The views of the phone screen.
#pragma once

enum class PhoneView {
    calls,       // the home view: the call appearances and, depending on the settings, features
    features,    // the feature buttons
    forwarding,  // the features that change where calls ring, or limit them
    editDial,    // a number that the user edits before the phone dials it
    conference,  // the parties of a conference
    nativeMode,  // a phone without a user: one call appearance
    greetings,   // an agent chooses a greeting
    logOut,      // asks whether the user wants to log out, or tells them to pull the USB drive that has logged them in
};

// Identifies a view together with its layout. PhonePanels has a panel for each. IN_COLUMNS: the list has two columns.
// AGENT: a call-centre agent is logged in, and an information line shows the server's texts.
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

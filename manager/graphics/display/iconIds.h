// The ids of the icons that are used in the code. line/icons.def lists the pictures of all icons.
//
// The suffix _MEDIUM is for the top line and the title of the 320 x 240 display.
#pragma once

enum IconId : int {
    // Shows nothing and has no width, except at the start of a list line on a large display: like ICON_BLANK there.
    ICON_NONE = -1,
    ICON_BLANK = 0,  // empty, but as wide as an icon, except in a UI_FIELD_MARKER

    // --- Call states ---
    ICON_CALL_IDLE = 2,
    ICON_CALL_ALERTING = 9,
    ICON_CALL_ACTIVE = 10,
    ICON_CALL_HELD = 11,
    ICON_CALL_SOFT_HELD = 12,  // held while a transfer or a conference is set up
    ICON_CONFERENCE_ACTIVE = 13,
    ICON_CONFERENCE_HELD = 14,
    ICON_IN_USE_ELSEWHERE = 16,  // another phone with the same line is using it

    // --- A member of the team ---
    ICON_TEAM_IDLE = 66,
    ICON_TEAM_BUSY = 67,
    ICON_TEAM_IDLE_FORWARDED = 68,
    ICON_TEAM_BUSY_FORWARDED = 69,

    // --- The title of an agent ---
    ICON_GREETING_STORED = 263,
    ICON_GREETING_PLAYS = 265,
    ICON_CALLS_WAITING = 266,
    ICON_STATISTICS = 268,  // the lamp of the key for the agent's id or statistics is on
    ICON_AGENT_AUX_WORK = 270,
    ICON_AGENT_AVAILABLE = 271,
    ICON_AGENT_LOGGED_OUT = 272,
    ICON_AGENT_PENDING = 273,  // the agent has chosen another work mode, which is not active yet
    ICON_FORCED_LOGOUT = 274,  // the lamp of a button with FEATURE_LOGOUT_OVERRIDE is on
    ICON_AGENT_AFTER_CALL = 276,

    // --- Top line ---
    ICON_UNNAMED = 3,  // the phone is registered without a user
    ICON_SPEAKER = 4,
    ICON_HEADSET = 5,
    ICON_HANDSET = 6,
    ICON_RINGER_OFF = 8,
    ICON_FORWARDED = 18,
    ICON_EXTENDED = 21,  // calls also ring on another phone
    ICON_MISSED_CALLS = 23,
    ICON_MUTED = 65,
    ICON_FIRST_VOLUME = 174,  // level 0, for the 320 x 240 display; other displays draw bars
    ICON_LAST_VOLUME = 190,   // level 16
    ICON_EXTENDED_MEDIUM = 214,
    ICON_FORWARDED_MEDIUM = 215,
    ICON_MISSED_CALLS_MEDIUM = 216,
    ICON_MUTED_MEDIUM = 217,
    ICON_HANDSET_MEDIUM = 219,
    ICON_HEADSET_MEDIUM = 220,
    ICON_SPEAKER_MEDIUM = 221,
    ICON_RINGER_OFF_MEDIUM = 223,
    ICON_UNNAMED_MEDIUM = 224,
    ICON_GOOD_QUALITY = 285,  // the call has wideband audio
    ICON_POOR_QUALITY = 286,  // the call suffers from packet loss or delay
    ICON_CONTROLLED = 287,    // the phone is controlled remotely
    ICON_RECORDED = 288,      // the phone's packets, and so its calls, are being captured

    // --- Title ---
    ICON_ARROW_RIGHT = 32,
    ICON_ARROW_LEFT = 33,
    ICON_ARROWS_BOTH_WAYS = 34,
    ICON_UPPER_CASE = 54,
    ICON_LOWER_CASE = 55,
    ICON_CAPITALISED = 95,
    ICON_DIGITS = 96,
    ICON_TITLE_DIVIDER = 173,
    ICON_ARROWS_BOTH_WAYS_MEDIUM = 258,

    // --- Lists, the browser's page and the soft keys ---
    ICON_CALL_TAKEN_ELSEWHERE = 20,  // a missed call that was forwarded, or answered at another phone
    ICON_OUTGOING_CALL = 25,
    ICON_ANSWERED_CALL = 26,
    ICON_MISSED_CALL = 27,
    ICON_BRIDGED_CALL = 28,  // on a button for another extension's line
    ICON_MOBILE_NUMBER = 30,
    ICON_CHECK_BOX_OFF = 48,
    ICON_CHECK_BOX_ON = 49,
    ICON_RADIO_BUTTON_OFF = 50,
    ICON_RADIO_BUTTON_ON = 51,
    ICON_SAVE_CONTACT = 52,
    ICON_SPACE = 53,          // represents a space in the symbol picker
    ICON_BACKLIGHT_OFF = 73,  // on the soft key that switches the backlight off
    ICON_CHECK_MARK = u'✓',   // marks the current choice; drawn as a character, not as a picture

    // --- The cells of level bars. ON is filled, HIGHLIGHTED is for the selected row ---
    ICON_BRIGHTNESS_ON_HIGHLIGHTED = 254,
    ICON_BRIGHTNESS_OFF_HIGHLIGHTED = 255,
    ICON_CONTRAST_ON_HIGHLIGHTED = 256,
    ICON_CONTRAST_OFF_HIGHLIGHTED = 257,
    ICON_BRIGHTNESS_ON = 280,
    ICON_BRIGHTNESS_OFF = 281,
    ICON_CONTRAST_ON = 282,
    ICON_CONTRAST_OFF = 283,
};

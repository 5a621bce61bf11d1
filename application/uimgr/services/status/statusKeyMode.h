// Which keys a status screen gets while it is in front. Other keys do nothing, but Mute and the volume keys always
// work. So do the speaker, headset and dial keys if the user may make calls from this screen
// (CStatusAppScreen::setDialOut). Any value that is not named here means STATUS_KEYS_ALL.
#pragma once

enum StatusKeyMode : int {
    STATUS_KEYS_NONE = 1,
    STATUS_KEYS_STAR = 2,   // only "*"
    STATUS_KEYS_POUND = 3,  // only "#"
    STATUS_KEYS_ALL = 5,
    STATUS_KEYS_POUND_AND_SOFT = 7,  // "#" and the soft keys
};

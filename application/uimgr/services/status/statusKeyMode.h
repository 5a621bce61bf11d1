// The keys that a status screen gets while it has the focus. Other keys do nothing, except Mute, the volume keys and
// the keys of button modules. A BootScreenPage (bootScreen.h) gets all keys.
//
// If the user is in a call or may make one from the screen, the speaker and headset keys also work.
// CStatusAppScreen::setDialOut() explains what the dial keys then do.
//
// Any other value means STATUS_KEYS_ALL.
#pragma once

enum StatusKeyMode : int {
    STATUS_KEYS_NONE = 1,
    STATUS_KEYS_STAR = 2,   // only "*"; the keys of button modules give an error tone
    STATUS_KEYS_POUND = 3,  // only "#"
    STATUS_KEYS_ALL = 5,
    STATUS_KEYS_POUND_AND_SOFT = 7,  // "#" and the soft keys
};

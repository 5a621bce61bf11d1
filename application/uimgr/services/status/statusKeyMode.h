// Which keys a status screen gets while it is in front. Other keys do nothing, except Mute and the volume keys. A
// BootScreenPage (bootScreen.h) gets all keys.
//
// The user may make calls from a screen with setDialOut(), and from any with the priority "notice" or "power". There
// the speaker and headset keys work, and the dial keys dial. But if such a screen takes text or has setSendDialKeys(),
// it gets the dial keys while the phone is on hook.
//
// Any value that is not named here means STATUS_KEYS_ALL.
#pragma once

enum StatusKeyMode : int {
    STATUS_KEYS_NONE = 1,
    STATUS_KEYS_STAR = 2,   // only "*"
    STATUS_KEYS_POUND = 3,  // only "#"
    STATUS_KEYS_ALL = 5,
    STATUS_KEYS_POUND_AND_SOFT = 7,  // "#" and the soft keys
};

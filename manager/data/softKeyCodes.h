// The numbers with which IDLEFEATURES, DIALFEATURES, RINGBKFEATURES and TALKFEATURES select soft keys of the phone
// screen.
#pragma once

enum SoftKeyCode { CODE_REDIAL = 1000, CODE_LIGHT_OFF = 1100, CODE_LOG_OUT = 1200 };

// Returns whether a soft key can activate this feature of the call server. The three exceptions need a row of the phone
// screen.
constexpr bool mayBeOnSoftKey(int feature) {
    return feature >= 7 && feature < CODE_REDIAL && feature != 73 && feature != 114 && feature != 305;
}

// With what the phone goes off hook when nobody lifts the handset: with the headset or the speaker. Any task may call.
#pragma once

// False: the speaker. The setting OPTAUDIOPATH decides. An agent always works with the headset, unless the
// administrator has set SYSAUDIOPATH.
bool prefersHeadset();

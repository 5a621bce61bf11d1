// With what the phone goes off hook when nobody lifts the handset: with the headset or the speaker. Any task may call.
#pragma once

// False: the speaker. The user chooses by OPTAUDIOPATH, but an agent always gets the headset. If the administrator has
// set SYSAUDIOPATH, that decides for everybody.
bool prefersHeadset();

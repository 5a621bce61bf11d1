// With what the phone goes off hook when nobody lifts the handset: with the headset or the speaker. Any task may call.
#pragma once

// False: the speaker. If the administrator has set SYSAUDIOPATH, that decides. Otherwise an agent gets the headset, and
// other users choose by OPTAUDIOPATH.
bool prefersHeadset();

// Chooses headset or speaker when the phone goes off hook without the handset and without their buttons, for example by
// a line key. Any task may call.
#pragma once

// False: the speaker. If the administrator has set SYSAUDIOPATH, that decides. Otherwise an agent gets the headset, and
// other users choose by OPTAUDIOPATH.
bool prefersHeadset();

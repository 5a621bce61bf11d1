// How the phone goes off hook when nobody lifts the handset: by the speaker or the headset, as the user prefers. For
// any task.
#pragma once

void ccms_audio_offhook();  // unless something is off hook already
bool hasNoWayOffHook();     // it is on hook, and the administrator has disabled the speaker that it would take

// Takes the phone off hook when nobody lifts the handset: by the speaker or the headset, whichever the user prefers.
// For any task.
#pragma once

// Asks "tAudio" to take the phone off hook, and does not wait. Does nothing if the phone is off hook already.
void ccms_audio_offhook();
// True: the phone is on hook, and would have to use the speaker, which is disabled.
bool cannotGoOffHook();

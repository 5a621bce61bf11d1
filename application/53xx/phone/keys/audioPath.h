// Takes the phone off hook without the handset, with the speaker or the headset as the user prefers. Thread-safe.
#pragma once

// Has "tAudio" take the phone off hook, and does not block. Does nothing if the phone is already off hook.
void ccms_audio_offhook();
// Returns true if the phone is on hook and would have to use the speaker, which is disabled.
bool cannotGoOffHook();

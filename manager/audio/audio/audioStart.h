// Starts the audio, in this order.
#pragma once

// Binds the delegates of lower folders, such as that for the ringer volume. It comes first.
void bindAudioDelegates();

// A step of the phone's start: brings up the DSP and the audio manager, with the built-in tuning. It comes before the
// network, which may then fetch a patch for the tuning.
void IPTeptInit();

// Puts the settings for the sound into force. "tAudio" calls it as it starts.
void audioInit();

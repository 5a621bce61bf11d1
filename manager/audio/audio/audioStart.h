// The startup of the audio. Call these functions in this order.
#pragma once

// Binds the delegates of lower folders, such as the one for the ringer volume.
void bindAudioDelegates();

// A boot step: initialises the DSP and the audio manager with the built-in tuning. It precedes the network, from which
// a patch for the tuning can then be downloaded.
void IPTeptInit();

// Applies the audio settings. Called by "tAudio" when it starts.
void audioInit();

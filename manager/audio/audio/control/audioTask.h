// The task "tAudio", which controls the call audio. It handles the hook switch and the buttons for speaker, headset,
// mute and volume, and starts and stops the RTP stream.
#pragma once

int tAudio();  // the entry point of the task

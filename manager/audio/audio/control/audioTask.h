// The task "tAudio" owns the call audio. It follows the hook switch and the keys for speaker, headset, mute and volume,
// and starts and stops the stream.
#pragma once

int tAudio();  // the body of the task

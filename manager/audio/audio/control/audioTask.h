// The task "tAudio" owns the call audio: it follows the hook switch and the buttons, and starts and stops the stream.
#pragma once

int tAudio();

// The task "tAudio", which owns the call audio: it follows hook and buttons, and starts and stops the stream.
#pragma once

int tAudio();

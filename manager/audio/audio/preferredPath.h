// Selects headset or speaker when the phone goes off hook by other means than the handset, the headset button or the
// speaker button, for example by a line key. Thread-safe.
#pragma once

// Returns false for the speaker. If the administrator has set SYSAUDIOPATH, that decides. Otherwise agents get the
// headset, and other users choose with OPTAUDIOPATH.
bool prefersHeadset();

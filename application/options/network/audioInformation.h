// Saves two reports for the manufacturer's support to flash: one on the phone, and one on its audio.
#pragma once

// Starts a task for this without blocking. The top line shows whether it has succeeded. Does nothing while the task is
// running.
void SaveAudioInformation();

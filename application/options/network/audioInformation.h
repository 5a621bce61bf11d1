// Saves two reports for the maker's support on the phone's flash: one on the phone, one on its sound.
#pragma once

// Starts a task that does so, and returns at once. The top line tells at the end whether it has worked. Does nothing
// while the task runs.
void SaveAudioInformation();

// Saves the reports on the phone and its audio to flash, for the maker's support. The top line tells how it goes.
#pragma once

void SaveAudioInformation();  // in a task of its own; nothing while that is still at it

// Two small tasks in place of the phone application and the audio task, which are not built yet: a first screen for the
// phone with the time of the machine, and hook events for the rest of it. They go when those come.
#pragma once

#include <string>

int standInPhone();  // in place of "tPhone"

std::string machineTime();  // for logs, as formatDisplayTime has it

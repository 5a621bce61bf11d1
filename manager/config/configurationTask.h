// The task "tConfig" saves the settings or restarts the phone when another task asks for it (SAVE_SETTINGS,
// RESTART_PHONE).
#pragma once

int tConfig();  // the entry point of the task, for taskTable.cpp

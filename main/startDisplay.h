// Starts the GUI task.
#pragma once

// Expects the arguments of main(), and returns when the display is ready, or false if the task cannot be started. If
// the user closes the window on a PC, the phone exits as after SIGTERM.
bool startDisplay(int argumentCount, char** arguments);

// Starts the task that paints the phone's screen.
#pragma once

// Takes the arguments of main(), and returns when the screen is ready. False: the task cannot be started. When the user
// closes the window on a PC, the phone ends as after SIGTERM.
bool startDisplay(int argumentCount, char** arguments);

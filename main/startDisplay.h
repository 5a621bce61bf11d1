// Starts the task that paints the phone's screen.
#pragma once

// Returns once the screen is there; false: it cannot be started. Closing the window ends the phone like SIGTERM.
bool startDisplay(int argumentCount, char** arguments);

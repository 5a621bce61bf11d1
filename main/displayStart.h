// Starts the task that owns the display, and waits until it can show something.
#pragma once

void startDisplay(int argumentCount, char** arguments);

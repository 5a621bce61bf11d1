// Opens the window that shows the phone's display: the whole screen on the board, a window on a desk.
#pragma once

#include <functional>

// Opens the window and keeps it up to date with the scene (scene.h). Returns when the user has closed the window, or
// after closeDisplayWindow(); the result is the exit code of Qt. Calls `ready` once, before the window shows: from then
// on every change of a widget is painted.
int runDisplayWindow(int argc, char** argv, const std::function<void()>& ready);

// Ends runDisplayWindow, if that is running. Any task may call it.
void closeDisplayWindow();

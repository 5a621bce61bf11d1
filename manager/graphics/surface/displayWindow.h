// Opens the window that shows the phone's display: the whole screen on the board, a window on a PC.
#pragma once

#include <functional>

// Opens the window and keeps it up to date with the scene (scene.h). Returns when the user has closed the window, or
// after closeDisplayWindow(); the result is the exit code of Qt. Calls `ready` once, before the window shows: from then
// on every change of a widget is painted.
int runDisplayWindow(int argc, char** argv, const std::function<void()>& ready);

// Makes runDisplayWindow() return, if it is running, but does not wait for that. Any task may call.
void closeDisplayWindow();

// Opens the window that shows the phone's display: the whole screen on the board, a window on a PC.
#pragma once

#include <functional>

// Opens the window and keeps it up to date with the scene (scene.h), until the user closes the window or
// closeDisplayWindow() is called. Returns the exit code of Qt. Calls `ready` once before the window appears; from then
// on, every change of a widget is painted.
int runDisplayWindow(int argc, char** argv, const std::function<void()>& ready);

// Makes runDisplayWindow() return if it is running. Thread-safe; does not block.
void closeDisplayWindow();

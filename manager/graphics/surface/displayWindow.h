// The window in which the picture shows.
#pragma once

#include <functional>

// Shows the scene in a window, in the calling task, until closeDisplayWindow(). Calls ready once changes reach it.
int runDisplayWindow(int argc, char** argv, const std::function<void()>& ready);

// From any task.
void closeDisplayWindow();

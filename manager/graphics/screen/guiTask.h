// The task "tQTGui", which paints everything.
#pragma once

// The body of the task. It opens the window and makes the widgets that are always shown; then it gives readySemaphore,
// unless that is 0. After that it paints every change until the process ends.
int tQTGuiMain(int argc, char** argv, int readySemaphore);

// The id of this task. main.cpp sets it when it starts the task; 0 before.
void setQtGuiTaskId(int task);
int getQtGuiTaskId();

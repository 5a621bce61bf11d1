// The task "tQTGui", which paints everything.
#pragma once

// Its body: opens the window, makes the widgets that are always there, gives the semaphore (0 for none) and paints what
// changes until the process ends.
int tQTGuiMain(int argc, char** argv, int readySemaphore);

// The id that the process entry got when it spawned the task.
void setQtGuiTaskId(int task);
int getQtGuiTaskId();

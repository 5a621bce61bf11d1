// The task that shows the picture: it owns the window and all that Qt does.
#pragma once

// The body of the task "tQTGui". Makes the window and the widgets that are always there, gives the semaphore when that
// is done (0 for none) and paints changes until the process ends.
int tQTGuiMain(int argc, char** argv, int readySemaphore);

// The id that the process entry got when it spawned the task.
void setQtGuiTaskId(int task);
int getQtGuiTaskId();

// Ends the task's loop, as tests do.
void stopQtGui();

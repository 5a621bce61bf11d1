// The task "tQTGui", which paints everything.
#pragma once

// The body of the task. It makes the widgets that are always shown, gives readySemaphore unless that is 0, and opens
// the window. Then it paints every change, until the user closes the window or closeDisplayWindow() is called
// (displayWindow.h).
// The result is the exit code of Qt.
int tQTGuiMain(int argc, char** argv, int readySemaphore);

// The id of this task, which main/startDisplay.cpp sets; 0 before. Nothing in the phone asks for it.
void setQtGuiTaskId(int task);
int getQtGuiTaskId();

// The task "tQTGui", which paints everything.
#pragma once

// The entry point of the task. Creates the widgets that are always shown, gives readySemaphore unless it is 0, and
// opens the window. Then paints every change until the user closes the window or closeDisplayWindow() is called
// (displayWindow.h). Returns the exit code of Qt.
int tQTGuiMain(int argc, char** argv, int readySemaphore);

// The id of this task, set by main/startDisplay.cpp; 0 before that. Nothing in the phone reads it.
void setQtGuiTaskId(int task);
int getQtGuiTaskId();

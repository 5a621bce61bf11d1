// The task "tMoam". It gets the error reports of all tasks, prints them on the console, sends them to the log server,
// and writes the black-box logs.
#pragma once

int tMoam();  // the body of the task, for taskTable.cpp; returns 0 when the task must end

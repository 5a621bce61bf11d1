// The task "tMoam". It gets the reports for the log server, sends them there, and prints them on the console. It also
// writes the black-box logs.
#pragma once

int tMoam();  // the body of the task, for taskTable.cpp; returns 0 when the task must end

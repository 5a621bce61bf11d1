// The task "tMoam": sends reports to the log server, prints them on the console, and writes the black box
// (core/log/blackBox.h).
#pragma once

int tMoam();  // the task's entry point, for taskTable.cpp; returns 0

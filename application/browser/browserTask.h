// The task "tWBMonitor", which runs the browser. README.md describes the components.
#pragma once

int tWBMonitor();  // entry point, for taskTable.cpp; returns 0 when the task has been told to stop

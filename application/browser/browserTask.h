// The task "tWBMonitor", in which the browser runs. README.md explains how its parts work together.
#pragma once

int tWBMonitor();  // the body of the task, for taskTable.cpp; returns 0 when the task must end

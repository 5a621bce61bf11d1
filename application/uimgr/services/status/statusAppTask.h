// The task "tStatusApp", which shows the status screens.
#pragma once

int statusAppTask();  // the entry point, for taskTable.cpp; returns when the task has been told to stop

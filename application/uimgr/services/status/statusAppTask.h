// The task "tStatusApp", which shows the status screens.
#pragma once

int statusAppTask();  // the body of the task, for taskTable.cpp; returns when the task must end

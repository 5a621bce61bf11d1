// The task "tStatusApp", which shows the status screens.
#pragma once

int statusAppTask();

// The task "tWBMonitor", in which the browser runs. README.md explains how its parts work together.
#pragma once

int tWBMonitor();

// The task "tWBMonitor": the phone's browser.
#pragma once

int tWBMonitor();

// Tells the user that the phone restarts.
#pragma once

void postRestartScreen();

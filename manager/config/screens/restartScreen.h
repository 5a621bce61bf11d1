// Tells the user that the phone is restarting.
#pragma once

void postRestartScreen();

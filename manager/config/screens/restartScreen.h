// Shows the user that the phone is restarting. Any task may call, and does not wait.
#pragma once

void postRestartScreen();

// Shows the user that the phone is restarting. Thread-safe; does not block.
#pragma once

void postRestartScreen();

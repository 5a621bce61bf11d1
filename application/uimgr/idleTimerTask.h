// The task "tIDLETimer", in which CIdleTimer gets its messages and looks at the clock.
#pragma once

int tIDLETimer();

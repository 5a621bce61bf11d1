// The task "tIDLETimer": lets CIdleTimer know of messages and of the time.
#pragma once

int tIDLETimer();

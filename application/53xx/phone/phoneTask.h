// "tPhone": takes the keys, the hook, dial requests and the timers of the phone application. The server's stimuli do
// not pass through it.
#pragma once

int tPhone();

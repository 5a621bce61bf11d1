// "tPhone": takes keys, hook events, dial requests and the timers of the phone application. The server's stimuli do not
// pass through it: "tPParse" hands them to the call manager.
#pragma once

int tPhone();

// The task "tPhone" of the phone application. It takes keys, hook events, dial requests, logins and more. The server's
// stimuli do not pass through it: "tPParse" hands them to the call manager.
#pragma once

int tPhone();  // the body of the task, for taskTable.cpp

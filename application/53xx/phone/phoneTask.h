// The task "tPhone" of the phone application. It takes keys, hook events, dial requests, logins and more. The call
// server's commands do not pass through it, but through "tPParse".
#pragma once

int tPhone();  // the body of the task, for taskTable.cpp

// The task "tPhone" of the phone application. It takes keys, hook events, dial requests, logins and more. Of the call
// server's commands it only gets the one to ring: "tPParse" carries out the others.
#pragma once

int tPhone();  // the body of the task, for taskTable.cpp

// The task "tPhone" of the phone application. It handles keys, hook events, dial requests, logins and more. Of the call
// server's commands it handles only the one to ring: "tPParse" executes the others.
#pragma once

int tPhone();  // the entry point, for taskTable.cpp

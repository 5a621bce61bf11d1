// The task "tUIMgr", which handles all keys, changes of the focus, and logins.
#pragma once

int tUIMgr();  // the entry point, for taskTable.cpp; returns when the task has been told to stop

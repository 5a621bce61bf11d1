// The task "tRemoteApp", which shows the screens of the small-office call server. It is idle with any other server.
#pragma once

int tRemoteApp();  // the entry point of the task, for taskTable.cpp; returns when the task has been told to stop
// Binds the delegates by which lower folders query these screens, such as whether they are in use. Call at startup.
void bindRemoteAppDelegates();

// The task "tRemoteApp" shows the screens of the small-office call server. With any other server it has nothing to do.
#pragma once

int tRemoteApp();  // the body of the task, for taskTable.cpp; returns when the task must end
// Lets lower folders ask about these screens, for example whether they are in use. Call it once, at the start.
void bindRemoteAppDelegates();

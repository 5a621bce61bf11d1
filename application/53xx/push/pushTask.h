// The task "tWBPush". It takes what push servers post to the phone, answers them, and then carries the push out.
#pragma once

void startPushService();  // starts the task. Nobody can push before openPushPort()
int tWBPush();            // the body of the task

void bindPushDelegates();  // call it once, at the start: from then on websCloseListen() closes the port for pushes

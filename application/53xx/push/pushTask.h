// The task "tWBPush", which receives pushes, responds to the push servers, and executes the accepted pushes.
#pragma once

void startPushService();  // starts the task. Pushes are received only after openPushPort()
int tWBPush();            // the entry point of the task

void bindPushDelegates();  // call once at startup: binds websCloseListen() to closePushPort()

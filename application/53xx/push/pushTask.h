// The task "tWBPush". It takes what push servers post to the phone, answers them, and then carries the push out.
#pragma once

void startPushService();  // starts the task
int tWBPush();

void answerPushQuestions();  // lets lower folders close the port for pushes. Called once, at the start

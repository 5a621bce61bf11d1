// The task "tWBPush": it takes what push servers post to the phone, answers them, and has the content fetched and
// shown, played or followed.
#pragma once

void startPushService();
int tWBPush();

void answerPushQuestions();

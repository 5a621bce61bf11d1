// The task "tCallLog", which logs the calls and shows them at the History key.
#pragma once

int tCallLog();
// Lets lower folders save the log, and ask how long the redial list is. Called once, at the start.
void answerCallLogQuestions();

// The task "tCallLog", which logs the calls and shows them at the History key.
#pragma once

int tCallLog();
// Sets the answers to saveCallLog() and redialListLength(). Called once, at the start.
void answerCallLogQuestions();

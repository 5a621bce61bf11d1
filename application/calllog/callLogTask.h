// The task "tCallLog", which logs the calls and shows them at the History key.
#pragma once

int tCallLog();
void answerCallLogQuestions();  // call it once, at the start

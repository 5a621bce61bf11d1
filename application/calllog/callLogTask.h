// The task "tCallLog": the History key.
#pragma once

int tCallLog();
void answerCallLogQuestions();

// Lets lower folders sound the tones that announce a push (soundPushTones).
#pragma once

void answerUiServiceQuestions();  // call it once, at the start

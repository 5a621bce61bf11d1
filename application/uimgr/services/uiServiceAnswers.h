// Makes soundPushTones (manager/graphics/screen/topLineTask.h) sound the tones that announce a push.
#pragma once

void answerUiServiceQuestions();  // call it once, at the start

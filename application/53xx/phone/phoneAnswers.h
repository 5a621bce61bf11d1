// Answers the questions that lower folders ask the phone application (platform/questions/question.h). Called once, at
// the start.
#pragma once

void answerPhoneQuestions();

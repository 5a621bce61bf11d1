// Answers the questions that lower folders ask about the call server, the calls and the login screens
// (platform/questions/question.h).
#pragma once

void answerRegistrationQuestions();

// Answers the questions that lower folders ask about registration and the login screens
// (platform/questions/question.h).
#pragma once

void answerRegistrationQuestions();

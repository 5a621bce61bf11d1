// Answers the questions (platform/questions/question.h) that lower folders have for boot and the network.
#pragma once

void answerBootQuestions();  // call it once, at the start

// Answers the questions (platform/questions/question.h) that lower folders have for the file server.
#pragma once

void answerProvisioningQuestions();  // call it once, at the start

// What lower folders ask of these services.
#pragma once

void answerUiServiceQuestions();

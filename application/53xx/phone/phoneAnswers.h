// Answers what the folders below the phone application ask of it.
#pragma once

void answerPhoneQuestions();

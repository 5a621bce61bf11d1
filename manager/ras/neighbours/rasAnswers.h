// What the folders below ask of registration and of the login screens.
#pragma once

void answerRegistrationQuestions();

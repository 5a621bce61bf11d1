// Answers the question fetchLanguageFile: languages then come from the file server.
#pragma once

void answerProvisioningQuestions();  // call it once, at the start

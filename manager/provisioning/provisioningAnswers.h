// Tells the rest of the phone how to fetch a language file from the file server (fetchLanguageFile in
// languageDownload.h).
#pragma once

void answerProvisioningQuestions();  // call it once, at the start

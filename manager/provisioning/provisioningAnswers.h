// What the folders below ask of the file server.
#pragma once

void answerProvisioningQuestions();

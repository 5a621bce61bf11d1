// Answers the questions of lower folders to the maintenance task.
#pragma once

void answerMaintenanceQuestions();

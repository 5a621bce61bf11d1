// What lower folders ask of the maintenance task.
#pragma once

void answerMaintenanceQuestions();

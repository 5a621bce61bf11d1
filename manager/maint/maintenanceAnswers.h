// Tells lower folders which error reports the log server wants: answers their question logServerLevel.
#pragma once

void answerMaintenanceQuestions();  // call it once, at the start

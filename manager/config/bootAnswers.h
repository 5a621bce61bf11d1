// Sets the answers to three questions of core/process/reboot.h. Before a restart, these answers show the restart
// screen, give the phone's addresses back and end the task for 802.1X.
#pragma once

void answerBootQuestions();  // call it once, at the phone's start

// Single sign-on: a program on the computer behind the phone logs its user in and out, and locks the phone with the
// computer. It proves that it is there by a random string that the phone tells only the PC port, by LLDP.
#pragma once

struct AutoLoginReceive {
    // Starts the task "tAutoLoginReceive", if the settings want it and the phone has its certificates.
    static void Init();
};

void answerSignOnQuestions();

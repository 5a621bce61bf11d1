// Single sign-on: a program on the computer that is plugged into the phone logs the computer's user in and out at the
// phone, and locks the phone together with the computer.
//
// The phone sends a random string by LLDP, which only reaches that computer. The program proves by this string that it
// runs there.
#pragma once

struct AutoLoginReceive {
    // Starts the task "tAutoLoginReceive", if the settings want it. Not in a VPN, with IPv6 alone, or without the
    // phone's own certificate and a trusted one.
    static void Init();
};

// Called once, at the phone's start. Afterwards lower folders can tell single sign-on that the computer was unplugged,
// and withdraw the random string, by the questions that they ask (platform/questions/question.h).
void answerSignOnQuestions();

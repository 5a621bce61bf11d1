// The VPN's answers to the questions of lower folders (platform/questions/question.h).
#pragma once

void answerVpnQuestions();  // call it once at the start: it installs the functions that answer

// The VPN's answers to the questions of lower folders (platform/questions/question.h).
#pragma once

void answerVpnQuestions();

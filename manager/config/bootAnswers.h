// What lower folders ask of boot and the network.
#pragma once

void answerBootQuestions();

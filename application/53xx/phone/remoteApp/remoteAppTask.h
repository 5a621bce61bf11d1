// "tRemoteApp": the screens of the small-office call server. It rests while the phone has another server.
#pragma once

int tRemoteApp();
void answerRemoteAppQuestions();

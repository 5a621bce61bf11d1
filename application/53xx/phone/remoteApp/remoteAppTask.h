// "tRemoteApp": shows the screens of the small-office call server. With any other server it has nothing to do.
#pragma once

int tRemoteApp();
void answerRemoteAppQuestions();  // called once, at the start

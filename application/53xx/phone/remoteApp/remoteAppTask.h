// "tRemoteApp": shows the screens of the small-office call server. With any other server it has nothing to do.
#pragma once

int tRemoteApp();
// Lets lower folders ask whether the remote application is active, and for its top line. Called once, at the start.
void answerRemoteAppQuestions();

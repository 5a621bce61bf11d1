// The port on which the phone takes pushes. It is open only while a user is logged in.
#pragma once

#include "platform/questions/question.h"

inline Question<bool()> websCheckTPSList{"websCheckTPSList"};
inline Question<bool(int)> websOpenListen{"websOpenListen"};  // port; false: it could not be opened
inline Question<void()> websCloseListen{"websCloseListen"};

// The port on which the phone takes pushes. It is open only while a user is logged in.
#pragma once

#include "platform/questions/question.h"

inline Question<void()> websCloseListen{"websCloseListen"};

// Closes the port on which servers push pages, texts and sound to the phone. The port is open only while a user is
// logged in.
#pragma once

#include "platform/questions/question.h"

inline Question<void()> websCloseListen{"websCloseListen"};

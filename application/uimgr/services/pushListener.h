// Closes the port on which servers push pages, texts and sound to the phone. Only a login opens the port again.
#pragma once

#include "platform/questions/question.h"

inline Question<void()> websCloseListen{"websCloseListen"};

// What the call log asks the contacts.
#pragma once

#include "platform/questions/question.h"

// False when the list of contacts is full, or the user may not change it.
inline Question<bool()> contactsTakeNewEntry{"contactsTakeNewEntry"};

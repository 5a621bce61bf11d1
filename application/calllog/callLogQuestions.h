// What the call log asks of the contacts.
#pragma once

#include "platform/questions/question.h"

// Not when they are full, or closed to this user.
inline Question<bool()> contactsTakeNewEntry{"contactsTakeNewEntry"};

// The time that log lines carry: 15 characters, as the call server set the phone's clock.
#pragma once

#include <string>

#include "platform/questions/question.h"

inline Question<std::string()> formatDisplayTime{"formatDisplayTime", "Dec 99 23:59:59"};

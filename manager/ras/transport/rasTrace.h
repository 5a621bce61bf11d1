// Writes a line of the trace for each RAS message: its name, its number and the reason of a refusal, and no secrets.
#pragma once

#include "platform/h323/messages/h225.h"

enum class Speaker { PHONE, SERVER };
void trace(Speaker speaker, const h225::RasMessage& message);

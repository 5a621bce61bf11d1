// The two lines above the list in a call centre: the agent's work state, and the server's text.
#pragma once

#include <string>

#include "application/53xx/phone/screen/phoneSnapshot.h"
#include "manager/graphics/line/statusLineRecord.h"

// `title`, if not empty, replaces the name of the work state. `withArrows` adds the hint that the left and right keys
// lead to other lists.
StatusLineRecord agentTitleLine(const PhoneSnapshot& snapshot, bool withArrows, const std::u16string& title = u"");

// Returns the server's text about a call or, with AGTCAINFOLINE 0 or without such a text, its general text. Empty if
// the text is about an appearance that this phone does not have. The two halves of a text that is too wide alternate.
StatusLineRecord agentInfoLine(const PhoneSnapshot& snapshot);

// The two lines above the list in a call centre: the agent's work state, and what the server's display says.
#pragma once

#include <string>

#include "application/53xx/phone/screen/phoneSnapshot.h"
#include "manager/graphics/line/statusLineRecord.h"

// `title` stands in place of the work state's name, unless it is empty. `withArrows`: the keys left and right lead to
// other lists.
StatusLineRecord agentTitleLine(const PhoneSnapshot& snapshot, bool withArrows, const std::u16string& title = u"");

// The server's text for the display, but never one about a call that this phone does not have. With AGTCAINFOLINE 0 no
// text about a call appears. The two halves of a text that is too wide show in turn.
StatusLineRecord agentInfoLine(const PhoneSnapshot& snapshot);

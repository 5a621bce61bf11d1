// The name and the number of the other party, as two short texts. A row shows them in turn if the setting DBMERGESTAT
// is on.
#pragma once

#include <string>

#include "application/53xx/phone/screen/phoneFacts.h"

struct CallerText {
    std::u16string name;
    std::u16string number;
    bool operator==(const CallerText&) const = default;
};

CallerText callerTextOf(const ButtonFacts& call, bool incoming);  // `incoming`: the call has rung at this phone

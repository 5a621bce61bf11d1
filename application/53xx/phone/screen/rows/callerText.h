// The name and the number of a caller as two short texts, which a row shows in turn where DBMERGESTAT asks for it.
#pragma once

#include <string>

#include "application/53xx/phone/screen/phoneFacts.h"

struct CallerText {
    std::u16string name;
    std::u16string number;
    bool operator==(const CallerText&) const = default;
};

CallerText callerTextOf(const ButtonFacts& call, bool incoming);

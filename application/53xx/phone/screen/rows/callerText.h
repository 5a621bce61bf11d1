// The name and the number of the other party, as two short texts. Rows use them only if the setting DBMERGESTAT is on,
// and then show them in turn.
#pragma once

#include <string>

#include "application/53xx/phone/screen/phoneSnapshot.h"

struct CallerText {
    std::u16string name;    // "Unavailable" if it is not known; "PIN Call" if the number must not be shown
    std::u16string number;  // "Unavailable" or empty if it is not known. If it is empty, the row shows only the name
    bool operator==(const CallerText&) const = default;
};

CallerText callerTextOf(const ButtonSnapshot& call, bool incoming);  // `incoming`: the call has rung at this phone

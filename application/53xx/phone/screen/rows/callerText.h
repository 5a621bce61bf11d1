// The name and the number of the far end, as two short texts. With DBMERGESTAT 1, rows alternate them.
#pragma once

#include <string>

#include "application/53xx/phone/screen/phoneSnapshot.h"

struct CallerText {
    std::u16string name;    // "Unavailable" if unknown; "PIN Call" if the number must not be shown
    std::u16string number;  // "Unavailable" or empty if unknown. If it is empty, the row shows only the name
    bool operator==(const CallerText&) const = default;
};

CallerText callerTextOf(const ButtonSnapshot& call, bool incoming);  // `incoming`: the call has rung at this phone

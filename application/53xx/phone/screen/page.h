// Everything that the phone screen shows at one moment, as plain data.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "manager/graphics/line/statusLineRecord.h"

struct Page {
    int viewNumber = 0;

    std::u16string title;
    std::u16string subTitle;
    std::u16string prompt;
    std::optional<StatusLineRecord> agentTitle;  // in place of these three
    std::optional<StatusLineRecord> infoLine;

    int lineCount = 0;
    int selectedLine = 0;
    int firstLine = 0;
    std::map<int, StatusLineRecord> rows;  // by line, those in sight
    std::u16string message;                // in place of rows

    std::vector<D_SOFTKEY> softKeys;

    bool operator==(const Page&) const = default;
};

// The call that the top line tells of.
struct TopLineCall {
    int icon = 0;
    std::u16string caller;
    std::u16string timer;
};

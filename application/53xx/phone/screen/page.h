// Everything that the phone screen shows at one moment, as plain data.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "manager/graphics/line/statusLineRecord.h"

struct Page {
    int viewNumber = 0;  // a ViewNumber (phoneView.h): the view and its layout

    std::u16string title;
    std::u16string subTitle;
    std::u16string prompt;                       // unless empty, shown in place of title and sub-title
    std::optional<StatusLineRecord> agentTitle;  // in a call centre: in place of title, sub-title and prompt
    std::optional<StatusLineRecord> infoLine;    // for an agent: what the server's display says

    // The list. Its lines are counted from 0.
    int lineCount = 0;
    int selectedLine = 0;
    int firstLine = 0;                     // the first one in sight
    std::map<int, StatusLineRecord> rows;  // those in sight, by their line
    std::u16string message;                // in place of the list

    std::vector<D_SOFTKEY> softKeys;

    bool operator==(const Page&) const = default;
};

// What the top line says about a call whose row is out of sight or too short for it. All fields empty: nothing.
struct TopLineCall {
    int icon = 0;  // an IconId
    std::u16string caller;
    std::u16string timer;  // how long the call has lasted or been on hold. Empty unless the lists have two columns
};

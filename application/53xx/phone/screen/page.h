// The contents of the phone screen, as plain data.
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
    std::u16string prompt;                       // if not empty, replaces title and sub-title
    std::optional<StatusLineRecord> agentTitle;  // in a call centre: replaces title, sub-title and prompt
    std::optional<StatusLineRecord> infoLine;    // for an agent: the server's text

    // The list. Its lines are counted from 0.
    int lineCount = 0;
    int selectedLine = 0;
    int firstLine = 0;                     // the first visible line
    std::map<int, StatusLineRecord> rows;  // the visible rows, by line
    std::u16string message;                // if not empty, replaces the list

    std::vector<D_SOFTKEY> softKeys;

    bool operator==(const Page&) const = default;
};

// The top line shows a call whose row in the list is hidden or too short for all details. All fields are empty if there
// is no such call.
struct TopLineCall {
    int icon = 0;  // an IconId
    std::u16string caller;
    std::u16string timer;  // the duration of the call or its time on hold. Empty unless the lists have two columns
};

// The screen behind a list: asked for each line that is to be shown.
#pragma once

#include <optional>

#include "manager/graphics/line/statusLineRecord.h"

class CInterfaceScrollPanel {
public:
    // Runs in the task that changes the list, never in the GUI task and never under the display lock. Without an answer
    // the row stays empty.
    virtual std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) = 0;

protected:
    ~CInterfaceScrollPanel() = default;
};

// The application's side of a list. A screen with a list implements this class, and the list asks it for each line that
// it shows. The list keeps the answers: call CScrollPanel::InvalidateLine when a line has changed.
#pragma once

#include <optional>

#include "manager/graphics/line/statusLineRecord.h"

class CInterfaceScrollPanel {
public:
    // Returns what a line shows. `line` counts from 0. No result: the line stays empty. `view` and `panelId` tell a
    // screen with several lists which one asks. The call comes in the task that changes or shows the list, never in the
    // GUI task, and without the display lock.
    virtual std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) = 0;

protected:
    ~CInterfaceScrollPanel() = default;
};

// The callback of a list. A screen with a list implements this interface, and the list calls it for each visible line.
// The list caches the results: call CScrollPanel::InvalidateLine when a line has changed.
#pragma once

#include <optional>

#include "manager/graphics/line/statusLineRecord.h"

class CInterfaceScrollPanel {
public:
    // Returns the content of a line, or std::nullopt to leave it empty. `line` counts from 0. `view` and `panelId`
    // identify the list if a screen has several. Called by the task that changes or shows the list, never by the GUI
    // task, and without the display lock.
    virtual std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) = 0;

protected:
    ~CInterfaceScrollPanel() = default;
};

// The soft keys of a page: those of its author, then Home, Refresh and Stop.
#pragma once

#include "application/browser/page/pageState.h"
#include "manager/graphics/panel/panel.h"

class PageKeys {
public:
    // Replaces those that the panel shows. "Stop" stands there while a page is loaded, "Refresh" at all other times.
    void show(CPanel& panel, const PageState& page, bool hasHome, bool isLoading);

    const WBDo* at(int index) const;  // null for an empty place

private:
    std::vector<WBDo> m_keys;
};

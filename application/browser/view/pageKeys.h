// The soft keys of a page: first those of its author, then "Home", "Refresh" and "Stop".
#pragma once

#include "application/browser/page/pageState.h"
#include "manager/graphics/panel/panel.h"

class PageKeys {
public:
    // Puts the soft keys on the panel. "Stop" is there only while a page is loaded, and "Refresh" only at other times.
    void show(CPanel& panel, const PageState& page, bool hasHome, bool isLoading);

    const WBDo* at(int index) const;  // counts from 0, in the order above; null: there is no such key

private:
    std::vector<WBDo> m_keys;
};

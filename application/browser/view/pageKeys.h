// The soft keys of a page: first those of its author, then "Home", "Refresh" and "Stop".
#pragma once

#include "application/browser/page/pageState.h"
#include "manager/graphics/panel/panel.h"

class PageKeys {
public:
    // Shows the soft keys on the panel. "Home" appears only if there is a home page, "Stop" only while a page is
    // loading, and "Refresh" only at other times.
    void show(CPanel& panel, const PageState& page, bool hasHome, bool isLoading);

    // `index` comes from CPanel::handleKey. Returns nullptr if there is no such key. The next show() deletes the key.
    const WBDo* at(int index) const;

private:
    std::vector<WBDo> m_keys;
};

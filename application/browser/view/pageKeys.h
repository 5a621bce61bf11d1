// The soft keys of a page: first those of its author, then "Home", "Refresh" and "Stop".
#pragma once

#include "application/browser/page/pageState.h"
#include "manager/graphics/panel/panel.h"

class PageKeys {
public:
    // Puts the soft keys on the panel. "Home" shows only if there is a home page, "Stop" only while a page is being
    // loaded, and "Refresh" only at other times.
    void show(CPanel& panel, const PageState& page, bool hasHome, bool isLoading);

    // `index`: from CPanel::handleKey. Null: there is no such key. The next show() deletes the key.
    const WBDo* at(int index) const;

private:
    std::vector<WBDo> m_keys;
};

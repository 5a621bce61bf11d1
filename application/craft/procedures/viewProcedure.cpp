/*
 * Shows read-only tabs from one table: buildLines() takes the subtitle and rows at index m_tab,
 * and controlScreen() hands that index and the number of tabs to switchTab().
 */
#include "application/craft/procedures/viewProcedure.h"

#include "application/craft/craftSession.h"
#include "application/options/network/networkRows.h"

namespace {

struct Tab {
    int subTitle;
    std::vector<MenuRow> (*rows)();
};
// The order is that of the tabs. Rows are functions, so each page gets them newly built.
constexpr Tab TABS[] = {
    {TEXT_MISCELLANEOUS, miscellaneousRows},
    {TEXT_IP_PARAMETERS, [] { return ipParameterRows(craftSession.typed); }},
    {TEXT_QUALITY_OF_SERVICE, qualityOfServiceRows},
    {TEXT_INTERFACES, interfaceRows},
};

}  // namespace

MenuPage ViewProcedure::buildLines() {
    return {.title = TEXT_VIEW_PROCEDURE,
            .subTitle = menuText(TABS[m_tab].subTitle),
            .hasTabs = true,
            .rows = TABS[m_tab].rows(),
            .readOnly = true,
            .keys = {MenuKey{}, {}, {}, menuKey(SK_BACK, goesBack())},
            .confirm = [this] { refuseKey(); }};
}

bool ViewProcedure::controlScreen(int key) {
    return switchTab(key, m_tab, std::size(TABS));
}

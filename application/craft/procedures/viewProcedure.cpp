#include "application/craft/procedures/viewProcedure.h"

#include "application/craft/craftSession.h"
#include "application/options/network/networkRows.h"
#include "core/keys/keyCodes.h"

namespace {

struct Tab {
    int subTitle;
    std::vector<MenuRow> (*rows)();
};
constexpr Tab TABS[] = {
    {TEXT_MISCELLANEOUS, miscellaneousRows},
    {TEXT_IP_PARAMETERS, [] { return ipParameterRows(craftSession.typed); }},
    {TEXT_QUALITY_OF_SERVICE, qualityOfServiceRows},
    {TEXT_INTERFACES, interfaceRows},
};
constexpr int TAB_COUNT = std::size(TABS);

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
    if (key != KEY_NavLeft && key != KEY_NavRight)
        return false;
    m_tab = (m_tab + (key == KEY_NavRight ? 1 : TAB_COUNT - 1)) % TAB_COUNT;
    turnPage();
    return true;
}

#include "application/options/network/networkInformation.h"

#include "application/options/network/audioInformation.h"
#include "application/options/network/networkRows.h"
#include "manager/data/setting.h"

namespace {

struct Tab {
    int subTitle;
    std::vector<MenuRow> (*rows)();  // nullptr for the tab with the quality
};
constexpr Tab TABS[] = {
    {TEXT_AUDIO_PARAMETERS, nullptr},
    {TEXT_IP_PARAMETERS, [] { return ipParameterRows(); }},
    {TEXT_QUALITY_OF_SERVICE, qualityOfServiceRows},
    {TEXT_INTERFACES, interfaceRows},
    {TEXT_MISCELLANEOUS, miscellaneousRows},
};

}  // namespace

MenuPage CNetworkInformation::buildLines() {
    const Tab& tab = TABS[m_tab];
    MenuPage page{.title = TEXT_NETWORK_INFO,
                  .subTitle = menuText(tab.subTitle),
                  .hasTabs = true,
                  .rows = tab.rows ? tab.rows() : m_quality.rows(),
                  .readOnly = true,
                  .keys = {MenuKey{}, {}, {}, menuKey(SK_BACK, goesBack())},
                  .confirm = [this] { refuseKey(); }};
    if (!tab.rows)
        addQualityKeys(page);
    return page;
}

void CNetworkInformation::addQualityKeys(MenuPage& page) {
    if (m_quality.mayBeginTest())
        page.keys[0] = menuKey(SK_QTEST, [this] { m_quality.beginTest(); });
    if (setting<eDATA_AUDIOREPORT>() == 1)
        page.keys[1] = {{.nType = SOFTKEY_TEXT, .label = u"Report"}, SaveAudioInformation};
}

bool CNetworkInformation::controlScreen(int key) {
    return switchTab(key, m_tab, std::size(TABS));
}

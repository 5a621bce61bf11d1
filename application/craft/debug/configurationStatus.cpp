#include "application/craft/debug/configurationStatus.h"

#include "core/text/widenedText.h"
#include "manager/data/dataMgr.h"

MenuPage ConfigurationStatus::buildLines() {
    MenuPage page{.title = TEXT_DEBUG_PROCEDURE,
                  .readOnly = true,
                  .keys = {MenuKey{}, {}, {}, menuKey(SK_BACK, goesBack())},
                  .confirm = [this] { refuseKey(); }};
    for (const BadSetting& bad : CDataMgr::getInstance()->badSettings())
        page.rows.push_back(valueRow(widened(bad.name), bad.source == BadSetting::DHCP_OPTION ? u"DHCP" : u"28xx"));
    if (page.rows.empty())
        page.rows.push_back(lineRow(LINE_MESSAGE, {u"All settings are correct"}));
    else
        page.prompt = u"Settings below are incorrect";
    return page;
}

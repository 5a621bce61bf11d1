#include "manager/vpn/screens/vpnAccess.h"

#include "core/keys/keyCodes.h"

MenuPage VpnAccess::buildLines() {
    return {.title = TEXT_VPN_SETTINGS,
            .subTitle = menuText(PROMPT_ENTER_VPN_CODE),
            .prompt = menuText(PROMPT_ENTER_ACCESS_CODE_PRESS_ENTER_OR_OK),
            .rows = {valueRow(menuText(TEXT_ACCESS_CODE) + u':', std::u16string(m_code.size(), u'*'))},
            .keys = {menuKey(SK_BACKSPACE, [this] { eraseLast(); }), menuKey(SK_CLEAR, [this] { m_code.clear(); }),
                     suggestedKey(SK_ENTER, [this] { tryCode(); }), menuKey(SK_CANCEL, goesBack())},
            .confirm = [this] { tryCode(); }};
}

void VpnAccess::open() {
    m_code.clear();
    holdDialPad(true);
}

void VpnAccess::close() {
    m_code.clear();
    holdDialPad(false);
}

bool VpnAccess::controlScreen(int key) {
    constexpr size_t MAX_CODE_LENGTH = 7;
    holdDialPad(true);
    if (key == KEY_NavLeft)
        eraseLast();
    else if (key >= KEY_NUM_0 && key <= KEY_NUM_9 && m_code.size() < MAX_CODE_LENGTH)
        m_code += static_cast<char>('0' + keyIndex(key));
    else if (isDialKey(key))
        refuseKey();
    else
        return false;
    return true;
}

void VpnAccess::eraseLast() {
    if (m_code.empty())
        refuseKey();
    else
        m_code.pop_back();
}

void VpnAccess::tryCode() {
    if (m_code != setting<eDATA_VPNCODE>() || vpnRight() == VpnRight::none)
        return showParentScreen();
    holdDialPad(false);
    m_code.clear();
    openOnTop(m_makePages());
}

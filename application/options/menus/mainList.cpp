#include "application/options/menus/mainList.h"

#include <algorithm>

#include "application/53xx/phone/callLock.h"
#include "application/53xx/phone/callMgr.h"
#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/options/optionRights.h"
#include "application/options/optionScreenId.h"
#include "application/uimgr/services/focusRequests.h"
#include "application/uimgr/services/idleTimer.h"
#include "application/uimgr/services/uiMgr.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/backupResults.h"
#include "core/messages/to/browser.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/data/phoneUser.h"
#include "manager/graphics/panel/usbPictures.h"
#include "manager/ras/login/loginScreen.h"

namespace {

using enum MenuEntry::Type;

constexpr MenuEntry::Type OWN_LIST[] = {greetings, settings, browser, network, guestLogin,
                                        vpn,       logOut,   about,   pictures};
constexpr size_t MAX_ROWS = 12;

std::string homePage() {
    const std::string url = setting<eDATA_WMLHOME>();
    const bool hasBrowser = getTaskMsgQId(TASK_WBMONITOR) != 0;
    return hasBrowser && url != "null" && url != "Null" && url != "NULL" ? url : "";
}

bool hasNoCall() {
    return CCallMgr::calls().AllCallsIdle();
}

bool hasVisitor() {
    return phoneUser() == PhoneUser::guest || phoneUser() == PhoneUser::visitor;
}

// Agents may not record greetings while they are available for calls.
bool agentMayRecord() {
    CallLock lock;
    const CallModel& model = callModel();
    const bool isAvailable =
        model.buttons.isFeatureLit(FEATURE_AUTO_IN) || model.buttons.isFeatureLit(FEATURE_MANUAL_IN);
    return model.agent.loggedIn && setting<eDATA_AGTGREETINGSTAT>() == 1 && !isAvailable && model.AllCallsIdle();
}

bool mayShowPictures() {
    const bool isQuiet = (!audioIsOffHook() || CCallMgr::calls().AllCallsIdle()) && !CCallMgr::calls().alerting;
    return setting<eDATA_SCREENSAVERON>() != 0 && CUsbPictures::getInstance()->isOn() && isQuiet;
}

void openBrowser(const std::string& url) {
    if (!url.empty())
        sendToTask(TASK_WBMONITOR, OPEN_URL, url);
    requestFocus(UIAPP_OPTIONS, UIAPP_WEB);
}

void leaveOptions() {
    if (!isZpxMode || !is_remote_app_active()) {
        requestFocus(UIAPP_OPTIONS, UIAPP_PHONE);
        return;
    }
    requestFocus(UIAPP_OPTIONS, UIAPP_REMOTEAPP);
    CallLock lock;
    SendDCPbtn(NORMAL_DISPLAY_KEY);
}

bool isUsableLink(const MenuEntry& link) {
    const bool isPrintable = std::ranges::all_of(link.url, [](char each) { return each >= ' ' && each <= '~'; });
    return !link.label.empty() && !link.url.empty() && isPrintable && link.url.front() != ' ' && link.url.back() != ' ';
}

}  // namespace

// The phone's own entries have the position that the administrator's menu gives them; if an entry occurs twice, the
// later position is used.
// Entries that the menu lacks are appended.
std::vector<MenuEntry> administeredEntries(const AdminMenu& menu, const std::string& home) {
    constexpr int MAX_LINKS = 9;
    std::vector<MenuEntry> entries;
    if (!home.empty())
        entries.push_back({webLink, home});
    const auto count = [&](MenuEntry::Type type) { return std::ranges::count(entries, type, &MenuEntry::type); };
    const auto linksBefore = count(webLink);
    for (const AdminMenuItem& item : menu) {
        const MenuEntry entry{static_cast<MenuEntry::Type>(std::clamp<int>(item.type, 0, browser)), item.data,
                              item.label};
        const bool isOwn = entry.type > webLink && entry.type <= greetings;
        if (isOwn)
            std::erase_if(entries, [&](const MenuEntry& earlier) { return earlier.type == entry.type; });
        if (isOwn || (entry.type == webLink && isUsableLink(entry) && count(webLink) < MAX_LINKS))
            entries.push_back(entry);
    }
    if (count(webLink) == linksBefore)
        return {};
    for (const MenuEntry::Type type : {greetings, settings, guestLogin, logOut, about, pictures})
        if (count(type) == 0)
            entries.push_back({type});
    return entries;
}

bool CAMainMenu::isShown(MenuEntry::Type type) const {
    switch (type) {
        case greetings:
            return exists(OptionScreenId::greetings) && agentMayRecord();
        case settings:
            return hasRight(MAY_CHANGE_SETTINGS) || callCentreKeepsSettings();
        case browser:
            return !homePage().empty();
        case network:
            return exists(OptionScreenId::networkInformation) && hasRight(MAY_SEE_NETWORK);
        case guestLogin:
            return setting<eDATA_GUESTLOGINSTAT>() == 1 && !isTemporaryUser(phoneUser()) && hasNoCall();
        case vpn:
            return exists(OptionScreenId::vpnSettings) && setting<eDATA_VPNPROC>() != 0;
        case logOut:
            return !isZpxMode && hasNoCall() && (hasVisitor() || hasRight(MAY_LOG_OFF));
        case pictures:
            return mayShowPictures();
        default:
            return true;
    }
}

MenuRow CAMainMenu::rowOf(const MenuEntry& entry) {
    switch (entry.type) {
        case greetings:
            return menuRow(menuText(TEXT_AGENT_GREETINGS), opens(OptionScreenId::greetings));
        case settings:
            return menuRow(menuText(isAdministered() ? TEXT_PHONE_SETTINGS : TEXT_OPTIONS_SETTINGS),
                           opens(OptionScreenId::settingsMenu));
        case network:
            return menuRow(menuText(TEXT_NETWORK_INFORMATION), opens(OptionScreenId::networkInformation));
        case guestLogin:
            return menuRow(menuText(TEXT_GUEST_LOGIN), CLoginScreen1::startGuestLogin);
        case vpn:
            return menuRow(menuText(TEXT_VPN_SETTINGS), opens(OptionScreenId::vpnSettings));
        case logOut:
            return menuRow(menuText(SK_LOG_OUT), opens(OptionScreenId::logOff));
        case about:
            return menuRow(menuText(TEXT_ABOUT_VELOR_IP_DESKPHONE), opens(OptionScreenId::about));
        case pictures:
            return menuRow(menuText(TEXT_MY_PICTURES), [] { CIdleTimer::getInstance()->restart(); });
        default:
            return menuRow(entry.label.empty() ? menuText(SK_BROWSER) : entry.label,
                           [url = entry.url] { openBrowser(url); });
    }
}

// Drops the last links if there are too many entries.
std::vector<MenuEntry> CAMainMenu::shownEntries() const {
    std::vector<MenuEntry> entries = administered;
    if (entries.empty())
        for (const MenuEntry::Type type : OWN_LIST)
            entries.push_back({type});
    std::erase_if(entries, [&](const MenuEntry& entry) { return !isShown(entry.type); });
    while (entries.size() > MAX_ROWS)
        entries.erase(std::ranges::find(entries.rbegin(), entries.rend(), webLink, &MenuEntry::type).base() - 1);
    return entries;
}

MenuPage CAMainMenu::buildLines() {
    MenuPage page{.subTitle = menuText(TEXT_MAIN_MENU),
                  .prompt = menuText(PROMPT_PRESS_SELECT_FOR_APPLICATION),
                  .hasTabs = isShown(settings),
                  .keys = {suggestedKey(SK_SELECT, changesSelected()), {}, {}, menuKey(SK_EXIT, leaveOptions)}};
    for (const MenuEntry& entry : shownEntries())
        page.rows.push_back(rowOf(entry));
    return page;
}

bool CAMainMenu::controlScreen(int key) {
    if ((key != KEY_NavLeft && key != KEY_NavRight) || !isShown(settings))
        return false;
    showScreen(OptionScreenId::settingsMenu);
    return true;
}

bool CAMainMenu::handle(const TaskMessage& message) {
    if (const auto menu = message.is(ADMIN_MENU_DONE) ? loadAdminMenu() : std::nullopt)
        administered = administeredEntries(*menu, homePage());
    return message.is(ADMIN_MENU_DONE) || message.is(ADMIN_MENU_FAILED);
}

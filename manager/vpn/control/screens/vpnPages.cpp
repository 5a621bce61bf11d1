#include "manager/vpn/control/screens/vpnPages.h"

#include "core/keys/keyCodes.h"
#include "core/process/reboot.h"
#include "core/product/backlight.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/data/setting.h"
#include "manager/resources/texts/textIds.h"
#include "manager/vpn/control/screens/bootKeys.h"
#include "manager/vpn/ike/ikeListener.h"
#include "manager/vpn/settings/vpnSettings.h"
#include "platform/board/board.h"
#include "platform/tables/rowFor.h"
#include "platform/tasks/taskLib.h"

namespace {

enum class Action { none, retry, showFailure, showDetails, sleep, wakeUp, restart, openCraftMenu };
struct PageKey {
    int label = NO_TEXT_ID;
    Action action = Action::none;
};
struct Page {
    VpnPage page;
    BootScreenPage number;
    int title;  // NO_TEXT_ID for the text of the last error
    PageKey left, centre, right;
};

// clang-format off
constexpr Page PAGES[] = {
    {VpnPage::failure, BOOT_PAGE_FAILURE, TEXT_VPN_TUNNEL_FAILURE,
        {SK_RETRY, Action::retry}, {SK_DETAILS, Action::showDetails}, {SK_SLEEP, Action::sleep}},
    {VpnPage::details, BOOT_PAGE_DETAILS, NO_TEXT_ID,
        {SK_RESTART, Action::restart}, {TEXT_PROGRAM, Action::openCraftMenu}, {SK_BACK, Action::showFailure}},
    {VpnPage::asleep, BOOT_PAGE_ASLEEP, TEXT_VPN_TUNNEL_TERMINATED,
        {}, {SK_WAKE_UP, Action::wakeUp}, {}},
    {VpnPage::woken, BOOT_PAGE_WOKEN, TEXT_VPN_TUNNEL_TERMINATED,
        {SK_ACTIVATE, Action::retry}, {}, {SK_SLEEP, Action::sleep}},
    {VpnPage::wrongUser, BOOT_PAGE_WRONG_PASSWORD, TEXT_VPN_AUTHENTICATION_FAILED,
        {}, {SK_CONTINUE, Action::retry}, {}},
};
// clang-format on

bool hasProgramKey() {
    constexpr int WITH_A_KEY = 2;
    return setting<eDATA_VPNPROC>() == WITH_A_KEY;
}

int textOfLastError() {
    const auto error = vpn_last_error();
    return error ? infoOf(*error).textId : TEXT_INVALID_CONFIGURATION;
}

void draw(const Page& page) {
    const bool hasCentre = page.centre.action != Action::openCraftMenu || hasProgramKey();
    bootScreenPage = page.number;
    BootKeys::label(page.left.label, hasCentre ? page.centre.label : NO_TEXT_ID, page.right.label);
    showBootTexts(page.title == NO_TEXT_ID ? textOfLastError() : page.title, NO_TEXT_ID);
}

Action actionOf(const Page& page, const BootKeys::Key& key) {
    if (page.page == VpnPage::asleep)
        return Action::wakeUp;  // every key wakes the phone
    if (key.keyClass != KEY_CLASS_SOFT)
        return Action::none;
    return (key.id == BootKeys::LEFT ? page.left : key.id == BootKeys::RIGHT ? page.right : page.centre).action;
}

// Opens the craft menu if this key does so on the page. Returns whether it does.
bool openCraftMenu(const Page& page, const BootKeys::Key& key) {
    const bool opens = key.id == KEY_Star ? page.page != VpnPage::asleep && setting<eDATA_NVPROCSTAT>() == 0
                                          : actionOf(page, key) == Action::openCraftMenu && hasProgramKey();
    if (opens)
        bootStarKeyHandler(KEY_CLASS_DIAL_PAD, KEY_Star);
    return opens;
}

void goToSleep() {
    GpioSetLcdBacklight(0);
    if (GetVPNConfig().passwordKind == VpnPassword::untilVpnEnds)
        SetVPNPassword("");
}

void wakeUp() {
    GpioSetLcdBacklight(backlightOf(setting<eDATA_NVBRIGHTNESS>()));
}

// Returns the next page, or std::nullopt to build the tunnel.
std::optional<VpnPage> execute(Action action, VpnPage page) {
    switch (action) {
        case Action::retry:
            return std::nullopt;
        case Action::showFailure:
            return VpnPage::failure;
        case Action::showDetails:
            return VpnPage::details;
        case Action::sleep:
            goToSleep();
            return VpnPage::asleep;
        case Action::wakeUp:
            wakeUp();
            return VpnPage::woken;
        case Action::restart:
            rebootInTask("User inititated REBOOT from VPN Failure details");
            break;
        case Action::none:
        case Action::openCraftMenu:  // done by openCraftMenu()
            break;
    }
    return page;
}

// How long the page waits for a key before the phone automatically tries again. It waits indefinitely during "Sleep",
// and where another attempt cannot succeed without the user.
Deadline deadlineOn(VpnPage page) {
    constexpr auto RETRY_INTERVAL = 30s, READING_TIME = 40s;
    if (page == VpnPage::wrongUser && !GetVPNConfig().password.empty())
        return LOGIN_INTERVAL;
    if (vpn_needs_user())
        return WAIT_FOREVER;
    return page == VpnPage::failure ? RETRY_INTERVAL : page == VpnPage::details ? READING_TIME : WAIT_FOREVER;
}

}  // namespace

bool showVpnPages(VpnPage first) {
    constexpr auto POLL_INTERVAL = 500ms;
    std::optional<VpnPage> page = first;
    if (first == VpnPage::asleep)
        goToSleep();
    while (page) {
        const Page& row = rowFor(PAGES, *page);
        const Deadline deadline = deadlineOn(*page);
        BootKeys keys([&row](const BootKeys::Key& key) { return openCraftMenu(row, key); });
        draw(row);
        std::optional<BootKeys::Key> key;
        while (!(key = keys.next(earlier(deadline, POLL_INTERVAL))) && !craftActiveFlag && !deadline.passed())
            if (taskStopRequested())
                return false;
        if (craftActiveFlag) {
            waitForCraftEntry();  // afterwards the same page is shown again
        } else if (key) {
            page = execute(actionOf(row, *key), *page);
        } else {
            vpn_clear_last_errors();
            page.reset();
        }
    }
    bootScreenPage = BOOT_PAGE_NONE;
    return !taskStopRequested();
}

bool vpnGetLastError() {
    return showVpnPages(vpn_last_error() == VpnError::wrongUser ? VpnPage::wrongUser : VpnPage::failure);
}

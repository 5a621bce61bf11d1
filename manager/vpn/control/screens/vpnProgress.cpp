#include "manager/vpn/control/screens/vpnProgress.h"

#include <mutex>

#include "core/keys/keyCodes.h"
#include "core/text/widenedText.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/data/setting.h"
#include "manager/resources/texts/textIds.h"
#include "manager/vpn/control/screens/bootKeys.h"

VpnProgress::VpnProgress() {
    borrowBootStatusScreen();
    listenToKeys();
    m_task.start([this] { return vpnProgressStatus(); });
}

VpnProgress::~VpnProgress() {
    waitForCraftEntry();
    m_task.stop();
    bootStatusScreen->setSKs({});
    bootScreenSetStarHandler();
    returnBootStatusScreen();
}

// "*" opens the craft menu. With VPNPROC 2 the soft key "Program" does so, too.
void VpnProgress::listenToKeys() {
    constexpr int WITH_A_KEY = 2;
    if (craftActiveFlag)
        return;
    bootScreenSetStarHandler();
    if (setting<eDATA_VPNPROC>() != WITH_A_KEY)
        return;
    BootKeys::label(NO_TEXT_ID, TEXT_PROGRAM, NO_TEXT_ID);
    bootStatusScreen->setKeyMode(STATUS_KEYS_ALL);
    bootStatusScreen->setKeyHandler([](int keyClass, int id) {
        if (id == KEY_Star || (keyClass == KEY_CLASS_SOFT && id == BootKeys::CENTRE))
            bootStarKeyHandler(KEY_CLASS_DIAL_PAD, KEY_Star);
    });
}

int VpnProgress::vpnProgressStatus() {
    do {
        const std::lock_guard lock(m_mutex);
        if (m_isPaused)
            continue;
        if (craftActiveFlag) {
            m_seconds = 0;
            continue;
        }
        if (m_seconds == 0)
            listenToKeys();  // the craft menu's code page had other keys
        draw();
        m_seconds++;
    } while (taskDelay(1s) == 0);
    return 0;
}

void VpnProgress::draw() {
    if (m_isPaused)
        return;
    const std::u16string title = ScreenText(TEXT_VPN_TUNNEL_SETUP).inCurrentLanguage();
    showBootTexts(title + widened(":" + std::to_string(m_seconds) + " secs"), m_step);
}

void VpnProgress::vpn_progress_show_text(const ScreenText& step) {
    const std::lock_guard lock(m_mutex);
    m_step = step;
    draw();
}

void VpnProgress::setPaused(bool paused) {
    const std::lock_guard lock(m_mutex);
    m_isPaused = paused;
    if (!paused)
        listenToKeys();
    draw();
}

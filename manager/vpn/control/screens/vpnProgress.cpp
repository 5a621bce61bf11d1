#include "manager/vpn/control/screens/vpnProgress.h"

#include <mutex>

#include "core/text/widenedText.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/resources/texts/textIds.h"

VpnProgress::VpnProgress() {
    borrowBootStatusScreen();
    bootScreenSetStarHandler();
    m_task.start([this] { return vpnProgressStatus(); });
}

VpnProgress::~VpnProgress() {
    m_task.stop();
    returnBootStatusScreen();
}

int VpnProgress::vpnProgressStatus() {
    do {
        const std::lock_guard lock(m_mutex);
        if (craftActiveFlag)
            m_seconds = 0;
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
    draw();
}

#include "application/options/settings/personalRinging.h"

#include "core/text/widenedText.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/data/backupFlags.h"
#include "manager/data/setting.h"
#include "manager/ras/uplink/ccmsUplink.h"

namespace {

constexpr int FIRST_CLASSIC = 1, FIRST_RICH = 9;
constexpr int RICH_NAMES[] = {TEXT_CHEERFUL,  TEXT_CHIMES,    TEXT_TELEPHONE_BELL,
                              TEXT_XYLOPHONE, TEXT_DRUM_BEAT, TEXT_SHIMMER};

bool isClassic(int pattern) {
    return pattern < FIRST_RICH;
}

std::u16string nameOf(int pattern, bool numberFirst) {
    if (!isClassic(pattern))
        return menuText(RICH_NAMES[pattern - FIRST_RICH]);
    const std::u16string number = widened(std::to_string(pattern)), name = menuText(TEXT_CLASSIC_TONE);
    return numberFirst ? number + u' ' + name : name + u' ' + number;
}

}  // namespace

void CPersonalRinging::open() {
    m_pattern = setting<eDATA_PERSONALWAV>();
    m_changed = false;
    showList(isClassic(m_pattern));
}

void CPersonalRinging::reloadSettings() {
    alerterApplyAudioAlertingSystem();
}

int CPersonalRinging::firstShown() const {
    return m_classicShown ? FIRST_CLASSIC : FIRST_RICH;
}

void CPersonalRinging::showList(bool classic) {
    m_classicShown = classic;
    selectRow(isClassic(m_pattern) == classic ? m_pattern - firstShown() : 0);
}

MenuPage CPersonalRinging::buildLines() {
    MenuPage page{.subTitle = menuText(TEXT_PERSONALIZED_RINGING),
                  .prompt = menuText(TEXT_CURRENT_RING_TONE) + u":  " + nameOf(m_pattern, false),
                  .keys = {menuKey(m_classicShown ? TEXT_RICH : SK_CLASSIC, [this] { showList(!m_classicShown); }),
                           m_changed ? menuKey(SK_SAVE, [this] { save(); }) : menuKey(SK_BACK, goesBack()),
                           m_changed ? menuKey(SK_CANCEL, goesBack()) : MenuKey{}}};
    const int end = m_classicShown ? FIRST_RICH : FIRST_RICH + static_cast<int>(std::size(RICH_NAMES));
    for (int pattern = firstShown(); pattern < end; ++pattern)
        page.rows.push_back(markedRow(nameOf(pattern, true), pattern == m_pattern, [this] { onSelection(); }));
    return page;
}

void CPersonalRinging::onSelection() {
    m_pattern = firstShown() + selectedRow();
    m_changed |= m_pattern != setting<eDATA_PERSONALWAV>();
    alerterDistinctiveRing(m_pattern);
}

void CPersonalRinging::save() {
    if (m_pattern != setting<eDATA_PERSONALWAV>()) {
        choose(m_pattern);
        setBRFlag(eDATA_PERSONALWAV);
        if (isClassic(m_pattern))
            setBRFlag(eDATA_PERSONALRING);
        requestBackup();
    }
    showParentScreen();
}

// The server knows only the classic ones.
void CPersonalRinging::choose(int pattern) {
    if (isClassic(pattern))
        setSetting<eDATA_PERSONALRING>(pattern - FIRST_CLASSIC);
    setSetting<eDATA_PERSONALWAV>(pattern);
    ccms_send_terminal_type();
}

/*
 * Lets the user try ring tones from two lists, the classic and the rich ones, and store one of
 * them. m_ringTone is the marked tone across both lists, while m_classicShown only says which list
 * is visible, so switching lists does not change the choice. onSelection() marks and plays a tone;
 * nothing is stored until save() calls setRingTone().
 */
#include "application/options/settings/personalRinging.h"

#include "core/text/widenedText.h"
#include "manager/audio/audio/alert/alerter.h"
#include "manager/data/backupFlags.h"
#include "manager/data/setting.h"
#include "manager/ras/uplink/ccmsUplink.h"

namespace {

// The classic tones are 1 to 8, and the six names make the rich ones 9 to 14.
constexpr int FIRST_CLASSIC = 1, FIRST_RICH = 9;
constexpr int RICH_NAMES[] = {TEXT_CHEERFUL,  TEXT_CHIMES,    TEXT_TELEPHONE_BELL,
                              TEXT_XYLOPHONE, TEXT_DRUM_BEAT, TEXT_SHIMMER};

bool isClassic(int ringTone) {
    return ringTone < FIRST_RICH;
}

// Tone 3 becomes its number and the classic name, in either order; tone 11 takes the rich name at
// index 2. Tones above 14 have no name here.
std::u16string nameOf(int ringTone, bool numberFirst) {
    if (!isClassic(ringTone))
        return menuText(RICH_NAMES[ringTone - FIRST_RICH]);
    const std::u16string number = widened(std::to_string(ringTone)), name = menuText(TEXT_CLASSIC_TONE);
    return numberFirst ? number + u' ' + name : name + u' ' + number;
}

}  // namespace

void CPersonalRinging::open() {
    // Must be set before showList(), which uses it to pick the row.
    m_ringTone = setting<eDATA_PERSONALWAV>();
    m_changed = false;
    showList(isClassic(m_ringTone));
}

void CPersonalRinging::reloadSettings() {
    alerterApplyAudioAlertingSystem();
}

int CPersonalRinging::firstShown() const {
    return m_classicShown ? FIRST_CLASSIC : FIRST_RICH;
}

void CPersonalRinging::showList(bool classic) {
    m_classicShown = classic;
    // Tone 11 gives row 2 of the rich list. In the list without the marked tone, the first row is
    // selected.
    selectRow(isClassic(m_ringTone) == classic ? m_ringTone - firstShown() : 0);
}

MenuPage CPersonalRinging::buildLines() {
    MenuPage page{.subTitle = menuText(TEXT_PERSONALIZED_RINGING),
                  .prompt = menuText(TEXT_CURRENT_RING_TONE) + u":  " + nameOf(m_ringTone, false),
                  .keys = {menuKey(m_classicShown ? TEXT_RICH : SK_CLASSIC, [this] { showList(!m_classicShown); }),
                           m_changed ? menuKey(SK_SAVE, [this] { save(); }) : menuKey(SK_BACK, goesBack()),
                           m_changed ? menuKey(SK_CANCEL, goesBack()) : MenuKey{}}};
    const int end = m_classicShown ? FIRST_RICH : FIRST_RICH + static_cast<int>(std::size(RICH_NAMES));
    for (int ringTone = firstShown(); ringTone < end; ++ringTone)
        page.rows.push_back(markedRow(nameOf(ringTone, true), ringTone == m_ringTone, [this] { onSelection(); }));
    return page;
}

void CPersonalRinging::onSelection() {
    m_ringTone = firstShown() + selectedRow();
    // Stays true if the user returns to the stored tone; save() then finds no difference and only
    // closes the screen.
    m_changed |= m_ringTone != setting<eDATA_PERSONALWAV>();
    alerterDistinctiveRing(m_ringTone);
}

void CPersonalRinging::save() {
    if (m_ringTone != setting<eDATA_PERSONALWAV>()) {
        setRingTone(m_ringTone);
        setBRFlag(eDATA_PERSONALWAV);
        // A rich tone leaves PERSONALRING as it was, so its flag is set only for a classic one.
        if (isClassic(m_ringTone))
            setBRFlag(eDATA_PERSONALRING);
        requestBackup();
    }
    showParentScreen();
}

// The call server only knows the classic tones.
void CPersonalRinging::setRingTone(int ringTone) {
    // PERSONALRING counts from 0: tone 1 is stored as 0 and tone 8 as 7. Both settings are written
    // before the server is notified.
    if (isClassic(ringTone))
        setSetting<eDATA_PERSONALRING>(ringTone - FIRST_CLASSIC);
    setSetting<eDATA_PERSONALWAV>(ringTone);
    ccms_send_terminal_type();
}

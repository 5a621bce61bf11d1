/*
 * Builds the two audio screens and carries their choices to the stored settings and the audio
 * code. The equalization screen holds the choice in m_choice until save(), and open() discards it
 * by reading the setting again. The signaling screen keeps no copy, because its selected row is
 * the choice. When a choice is saved, it is stored first, then applied through reloadSettings(),
 * and then a backup is requested.
 */
#include "application/options/settings/audioChoices.h"

#include "application/options/userOptions.h"
#include "manager/audio/audio/tones/headsetBiDir.h"
#include "manager/audio/audioAdaptor.h"
#include "manager/data/backupFlags.h"

namespace {

// The values of the setting HEADSETBIDIR, from 0.
constexpr int SIGNALINGS[] = {TEXT_NONE, TEXT_SWITCHHOOK_ALERTING, TEXT_SWITCHHOOK_ONLY};

}  // namespace

void CHandsetEqualization::open() {
    m_choice = setting<eDATA_USER_HSEQUAL>();
    m_changed = false;
}

void CHandsetEqualization::reloadSettings() {
    if (!m_changed)  // keeps an unsaved choice
        open();
    audioAdaptor().SetHandsetEqualize();
}

MenuPage CHandsetEqualization::buildLines() {
    // Row numbers equal the values 0 to 3 in EQUALIZATIONS, so selectedRow() can be compared with
    // m_choice: with 2 chosen, "Change" appears on rows 0, 1 and 3.
    MenuPage page{.subTitle = menuText(TEXT_HANDSET_EQUALIZATION),
                  .prompt = menuText(PROMPT_PRESS_CHANGE_TO_CHANGE_THE_SETTING),
                  .keys = {m_changed ? menuKey(SK_SAVE, [this] { save(); }) : MenuKey{},
                           selectedRow() != m_choice ? suggestedKey(SK_CHANGE, changesSelected()) : MenuKey{},
                           {},
                           menuKey(SK_CANCEL, goesBack())}};
    for (const auto& [choice, label] : EQUALIZATIONS) {
        // Stays true once set: going from 0 to 2 and back to 0 still leaves "Save" available.
        const auto selectChoice = [this, value = choice] { m_changed |= std::exchange(m_choice, value) != value; };
        page.rows.push_back(valueRow(label.text(), menuText(choice == m_choice ? TEXT_ON : TEXT_OFF), selectChoice));
    }
    return page;
}

void CHandsetEqualization::save() {
    saveOption(eDATA_USER_HSEQUAL, m_choice);
    // m_changed is still set here, so this applies the value without calling open().
    reloadSettings();
    requestBackup();
    showParentScreen();
}

void CHeadsetSignaling::open() {
    // The stored value is also the row number, so the order of SIGNALINGS must follow the values.
    selectRow(setting<eDATA_HEADSETBIDIR>());
}

void CHeadsetSignaling::reloadSettings() {
    CHeadsetBiDir::getInstance().SetHeadsetBidDirMode(setting<eDATA_HEADSETBIDIR>());
}

// The selected row has the check mark.
MenuPage CHeadsetSignaling::buildLines() {
    const MenuAction saves = [this] { save(); };
    MenuPage page{.subTitle = menuText(TEXT_HEADSET_SIGNALING),
                  .prompt = menuText(PROMPT_SELECT_DESIRED_SETTINGS),
                  .keys = {suggestedKey(SK_SELECT, saves), {}, {}, menuKey(SK_CANCEL, goesBack())},
                  .confirm = saves};
    for (int choice = 0; choice < std::ssize(SIGNALINGS); ++choice)
        page.rows.push_back(markedRow(menuText(SIGNALINGS[choice]), choice == selectedRow(), {}));
    return page;
}

void CHeadsetSignaling::save() {
    // An unchanged choice closes the screen without a write or a backup.
    if (selectedRow() != setting<eDATA_HEADSETBIDIR>()) {
        saveOption(eDATA_HEADSETBIDIR, selectedRow());
        reloadSettings();
        requestBackup();
    }
    showParentScreen();
}

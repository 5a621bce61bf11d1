/*
 * Builds the entry screens for single numbers from constants. Each factory passes one constant to
 * entryOf(), which gives the screen the current value and the permitted range, and a function that
 * writes the typed number to the setting in use and to the stored one.
 */
#include "application/craft/procedures/valueEntries.h"

#include "application/craft/craftSession.h"
#include "application/uimgr/services/pages/entryScreen.h"
#include "core/text/widenedText.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/languageTexts.h"

namespace {

struct Number {
    int title;
    int subTitle;
    SettingOf<USHORT_DATA> inUse;
    SettingOf<USHORT_DATA> stored;  // used after a restart
    int smallest;
    int largest;
    bool needsRestart;
};

constexpr Number GROUP = {TEXT_GROUP_PROCEDURE, NO_TEXT_ID, eDATA_GROUP, eDATA_NVGROUP, 0, 999, false};
// Has no separate value in use: both settings are the same one, so storing writes it twice.
constexpr Number SITE_OPTION = {TEXT_SSON_PROCEDURE, NO_TEXT_ID, eDATA_NVSSON, eDATA_NVSSON, 128, 254, false};
constexpr Number VLAN = {TEXT_ADDRESS_PROCEDURES, TEXT_VLAN_ID, eDATA_L2QVLAN, eDATA_NVL2QVLAN, 0, 4094, true};
constexpr Number VLAN_TEST = {TEXT_ADDRESS_PROCEDURES, TEXT_VLAN_TEST, eDATA_VLANTEST, eDATA_NVVLANTEST, 0, 999, true};

// The store function keeps a reference to `number` and the screen outlives this call, so pass
// objects with static lifetime, like the constants above.
std::unique_ptr<MenuScreen> entryOf(const Number& number) {
    const auto store = [&number](const std::string& typed) {
        const int value = std::stoi(typed);
        // Noted before writing, so the restart stays due even if a set() below returns false.
        craftSession.restartIsDue |= number.needsRestart;
        return number.inUse.set(value) && number.stored.set(value);
    };
    return std::make_unique<EntryScreen>(
        Entry{.title = number.title,
              .subTitle = number.subTitle == NO_TEXT_ID ? u"" : menuText(number.subTitle),
              .current = widened(std::to_string(number.inUse.get())),
              .input = TypedValue{TypedValue::number, number.smallest, number.largest},
              .store = store});
}

}  // namespace

std::unique_ptr<MenuScreen> makeGroupProcedure() {
    return entryOf(GROUP);
}

std::unique_ptr<MenuScreen> makeSiteOptionProcedure() {
    return entryOf(SITE_OPTION);
}

std::unique_ptr<MenuScreen> makeVlanProcedure() {
    return entryOf(VLAN);
}

std::unique_ptr<MenuScreen> makeVlanTestProcedure() {
    return entryOf(VLAN_TEST);
}

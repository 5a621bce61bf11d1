/*
 * Turns a PowerNotice into the texts and soft keys of a status screen. textsOf() picks one set of
 * texts by priority, and describe() writes it to the screen. Key presses take the opposite way:
 * handleKey() only posts messages to the power manager, which changes the notice and has the
 * screen described again.
 */
#include "manager/maint/power/powerNotice.h"

#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "manager/resources/texts/textIds.h"
#include "platform/tables/rowFor.h"

namespace {

// Used both to label the soft keys and to recognise them in handleKey(), so the two must agree.
constexpr int HELP_KEY = 2, BACK_KEY = 3;

// Text IDs for one screen; NO_TEXT_ID marks a part that this screen does not use.
struct Texts {
    int title;
    int subTitle;
    int prompt;
    int text;
    int helpKey;
    int backKey;
};

// clang-format off
constexpr Texts LOCKED = {TEXT_PHONE, TEXT_STATION_LOCK, NO_TEXT_ID, TEXT_THIS_TELEPHONE_IS_LOCKED, NO_TEXT_ID, SK_BACK};
constexpr Texts USB_FAULT = {TEXT_USB_POWER_FAULT, NO_TEXT_ID, NO_TEXT_ID, PROMPT_USB_DEVICE_IS_DRAWING_EXCESSIVE_CURRENT, NO_TEXT_ID, SK_EXIT};
constexpr Texts USB_DEVICE = {TEXT_USB_DEVICE_DETECTED, NO_TEXT_ID, NO_TEXT_ID, PROMPT_USB_DEVICE_NEEDS_TOO_MUCH_POWER, SK_HELP, NO_TEXT_ID};
constexpr Texts UNPLUG_FIRST = {TEXT_POWER_MANAGEMENT, NO_TEXT_ID, TEXT_CHANGING_POWER_SETTING, PROMPT_YOU_NEED_TO_UNPLUG_THE_PHONE, NO_TEXT_ID, SK_BACK};

struct WarningTexts {
    int prompt;
    int text;
    int textIfStill;
    int help;
};
// The rows belong to the values of PowerWarning named beside them, so a new value needs its own
// row. The last row has no help text, and its screen therefore offers no help key.
constexpr WarningTexts WARNINGS[] = {
    /* none          */ {},
    /* removeDevices */ {TEXT_REMOVE_DEVICES_TO_REDUCE_POWER, PROMPT_NOT_ENOUGH_POWER_REMOVE_ONE_OR_MORE, PROMPT_SORRY_STILL_NOT_ENOUGH_POWER_REMOVE, PROMPT_TOTAL_POWER_LOAD_EXCEEDS_CAPACITY},
    /* addSupply     */ {PROMPT_ADD_AUX_POWER_OR_REMOVE_DEVICES, PROMPT_NOT_ENOUGH_POWER_INSTALL_AUXILIARY_POWER, PROMPT_SORRY_STILL_NOT_ENOUGH_POWER_INSTALL, PROMPT_YOUR_CURRENT_SETUP_REQUIRES_MORE_POWER},
    /* changeSwitch  */ {TEXT_CHANGE_POWER_SETTING, PROMPT_NOT_ENOUGH_POWER_UNPLUG_PHONE_AND_CHANGE, PROMPT_STILL_NOT_ENOUGH_POWER_UNPLUG_PHONE, PROMPT_TO_INCREASE_POWER_UNPLUG_PHONE_AND_MOVE},
    /* powerCycle    */ {TEXT_POWER_CYCLE_REQUIRED, PROMPT_POWER_REQUIREMENTS_CHANGED_DISCONNECT, PROMPT_POWER_REQUIREMENTS_CHANGED_DISCONNECT, NO_TEXT_ID},
};
// clang-format on

Texts textsOf(const PowerNotice& notice) {
    // The same priority as in CPowerManager::closeNotice(): locked phone, USB fault, then the
    // pages. A change in one place needs the same change in the other.
    if (notice.showsPhoneLocked)
        return LOCKED;
    if (notice.showsUsbFault)
        return USB_FAULT;
    if (notice.page == PowerNotice::unplugFirst)
        return UNPLUG_FIRST;
    const WarningTexts& row = rowFor(WARNINGS, notice.powerWarning);
    // Checked before isAboutUsbDevice, because the USB device screen has a help key too and would
    // otherwise never give way to the help page.
    if (notice.page == PowerNotice::help)
        return {TEXT_POWER_MANAGEMENT, SK_HELP, NO_TEXT_ID, row.help, NO_TEXT_ID, SK_BACK};
    if (notice.isAboutUsbDevice)
        return USB_DEVICE;
    return {TEXT_POWER_MANAGEMENT,
            NO_TEXT_ID,
            row.prompt,
            notice.isStillShort ? row.textIfStill : row.text,
            row.help == NO_TEXT_ID ? NO_TEXT_ID : SK_HELP,
            NO_TEXT_ID};
}

void handleKey(int keyClass, int id) {
    // The Phone key also works on screens without a back key. On a plain warning, closing leaves
    // the notice as it is, so the warning stays until power suffices.
    const bool isPhoneKey = keyClass == KEY_CLASS_FIXED && id == keyIndex(KEY_Phone);
    if (keyClass == KEY_CLASS_SOFT && id == HELP_KEY)
        sendToTask(TASK_POWERMANAGER, POWER_HELP_REQUESTED);
    else if ((keyClass == KEY_CLASS_SOFT && id == BACK_KEY) || isPhoneKey)
        sendToTask(TASK_POWERMANAGER, POWER_NOTICE_CLOSED);
}

}  // namespace

StatusScreenPointer makePowerScreen() {
    auto screen = std::make_shared<CStatusAppScreen>();
    screen->setDialOut(true);
    screen->setKeyHandler(handleKey);
    return screen;
}

void describe(const PowerNotice& notice, CStatusAppScreen& screen) {
    // Every part is set, even to NO_TEXT_ID, because the same screen object is reused and would
    // otherwise keep texts from the previous notice.
    const Texts texts = textsOf(notice);
    screen.setTitle(texts.title);
    screen.setSubTitle(texts.subTitle);
    screen.setPrompt(texts.prompt);
    screen.setLongLine(texts.text);
    screen.setSKs(HELP_KEY, texts.helpKey);
    screen.setSKs(BACK_KEY, texts.backKey);
}

#include "manager/vpn/control/screens/vpnPrompts.h"

#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/application.h"
#include "core/text/widenedText.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/resources/texts/textIds.h"
#include "manager/vpn/control/screens/bootKeys.h"
#include "manager/vpn/ike/ikeListener.h"
#include "platform/tables/rowFor.h"

namespace {

constexpr auto TIMEOUT = 2h;
constexpr int MAX_LENGTH = 30;
enum SoftKey { BACKSPACE, CLEAR, ENTER };  // in the order in which the text editor shows them

std::u16string labelled(int textId, std::u16string_view value = {}) {
    return ScreenText(textId).inCurrentLanguage() + u"=" + std::u16string(value);
}

bool isSoftKey(const std::optional<BootKeys::Key>& key, int id) {
    return key && key->keyClass == KEY_CLASS_SOFT && key->id == id;
}

// Lets the user type on the first line, after its label.
void openEntryField(int label, bool isPassword, const std::string& defaultText) {
    bootStatusScreen->setSKs({});  // the text editor then shows its own
    bootStatusScreen->setLine(0, labelled(label));
    bootStatusScreen->setLine(1, NO_TEXT_ID);
    bootStatusScreen->setEditCancelSK(false);
    bootStatusScreen->setTextEntry(0, MAX_LENGTH, isPassword);
    bootStatusScreen->setLineText(0, widened(defaultText));
    showBootStatusScreen();
}

// Ends the text entry when the page is left.
struct EntryEnd {
    ~EntryEnd() {
        bootStatusScreen->setTextEntry(false);
        bootStatusScreen->setSelectedAppLine(-1);
        bootStatusScreen->setEditCancelSK(true);
    }
};

// Returns std::nullopt if the deadline has passed or the task has been told to stop.
std::optional<std::string> enteredText(BootKeys& keys, Deadline deadline) {
    while (const auto key = keys.next(deadline))
        if (const std::string typed = narrowed(bootStatusScreen->getLineText(0));
            isSoftKey(key, ENTER) && !typed.empty())
            return typed;
    return std::nullopt;
}

std::optional<std::string> promptForText(int label, bool isPassword, const std::string& defaultText,
                                         Deadline acceptDefaultAt) {
    BootKeys keys;
    const EntryEnd end;
    openEntryField(label, isPassword, defaultText);
    const Deadline deadline = defaultText.empty() ? Deadline(TIMEOUT) : acceptDefaultAt;
    const auto typed = enteredText(keys, deadline);
    return typed || defaultText.empty() || !deadline.passed() ? typed : std::optional(defaultText);
}

// For a passcode of digits: each key press enters one digit, as in dialling.
std::optional<std::string> promptForDigits(int label) {
    constexpr int LABELS[] = {SK_BACKSPACE, SK_CLEAR, SK_ENTER};
    BootKeys keys;
    for (const SoftKey key : {BACKSPACE, CLEAR, ENTER})
        bootStatusScreen->setSKs(key, rowFor(LABELS, key));
    std::string digits;
    std::optional<BootKeys::Key> key;
    const Deadline deadline = TIMEOUT;
    do {
        if (isSoftKey(key, ENTER) && !digits.empty())
            break;
        if (isSoftKey(key, BACKSPACE) && !digits.empty())
            digits.pop_back();
        else if (isSoftKey(key, CLEAR))
            digits.clear();
        else if (key && key->id >= KEY_NUM_0 && key->id <= KEY_NUM_9 && digits.size() < MAX_LENGTH)
            digits += static_cast<char>('0' + keyIndex(key->id));
        bootStatusScreen->setLine(0, labelled(label, std::u16string(digits.size(), u'*')));
        bootStatusScreen->setLine(1, NO_TEXT_ID);
        showBootStatusScreen();
    } while ((key = keys.next(deadline)));
    return key ? std::optional(digits) : std::nullopt;
}

bool isKeyForNewPassword(const BootKeys::Key& key) {
    return key.keyClass == KEY_CLASS_DIAL_PAD || isSoftKey(key, BootKeys::LEFT);
}

// A key handler for BootKeys. At "Clear" or a digit it replaces the stored password with an empty entry field. The
// digit is then sent again, before any further key, and so becomes the first character. Always returns false, so that
// the page gets the key, too.
bool openFieldForNewPassword(const BootKeys::Key& key) {
    if (!isKeyForNewPassword(key) || bootStatusScreen->content().textEntry)
        return false;
    openEntryField(TEXT_VPN_PASSWORD, true, "");
    if (key.keyClass == KEY_CLASS_DIAL_PAD)
        sendToTask(TASK_STATUSAPP, KEY_PRESSED, {.keyCode = key.id}, {.urgent = true});
    return false;
}

// "Enter" accepts the stored password. "Clear" or a digit starts a new one.
std::optional<std::string> offerPassword(const std::string& defaultText, Deadline acceptDefaultAt) {
    BootKeys keys(openFieldForNewPassword);
    const EntryEnd end;
    BootKeys::label(SK_CLEAR, NO_TEXT_ID, SK_ENTER);
    showBootTexts(labelled(TEXT_VPN_PASSWORD, u"********"), NO_TEXT_ID);
    std::optional<std::string> typed;
    while (const auto key = keys.next(acceptDefaultAt)) {
        if (isSoftKey(key, BootKeys::RIGHT))
            return defaultText;
        if (isKeyForNewPassword(*key)) {
            typed = enteredText(keys, acceptDefaultAt);
            break;
        }
    }
    return typed || !acceptDefaultAt.passed() ? typed : std::optional(defaultText);
}

// While it exists, keys go to this page of the boot screen, not to a call.
struct EntryPage {
    explicit EntryPage(BootScreenPage page) {
        waitForCraftEntry();
        bootScreenPage = page;
    }
    ~EntryPage() { bootScreenPage = BOOT_PAGE_NONE; }
};

}  // namespace

std::optional<std::string> VPNAskUserName(const VpnSettings& settings, Deadline acceptDefaultAt) {
    const EntryPage page(BOOT_PAGE_USER_NAME);
    return promptForText(TEXT_VPN_USERNAME, false, settings.user, acceptDefaultAt);
}

std::optional<std::string> VPNAskPassword(const VpnSettings& settings, Deadline acceptDefaultAt) {
    const EntryPage page(BOOT_PAGE_PASSWORD);
    if (settings.passwordKind == VpnPassword::passcodeOfDigits)
        return promptForDigits(TEXT_VPN_PASSWORD);
    const std::string defaultText = GetVPNConfig().password;
    return defaultText.empty() ? promptForText(TEXT_VPN_PASSWORD, true, defaultText, acceptDefaultAt)
                               : offerPassword(defaultText, acceptDefaultAt);
}

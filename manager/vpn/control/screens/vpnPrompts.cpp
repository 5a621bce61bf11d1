#include "manager/vpn/control/screens/vpnPrompts.h"

#include "core/keys/keyCodes.h"
#include "core/text/widenedText.h"
#include "manager/config/screens/bootScreen.h"
#include "manager/config/screens/craftEntry.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/resources/texts/textIds.h"
#include "manager/vpn/control/screens/bootKeys.h"
#include "manager/vpn/ike/ikeOwner.h"
#include "platform/tables/rowFor.h"

namespace {

constexpr auto PATIENCE = 2h;
constexpr int LONGEST = 30;
enum SoftKey { BACKSPACE, CLEAR, ENTER };  // the editor's own, in its order

std::u16string labelled(int textId, std::u16string_view value = {}) {
    return ScreenText(textId).inCurrentLanguage() + u"=" + std::u16string(value);
}

bool isSoftKey(const std::optional<BootKeys::Key>& key, int id) {
    return key && key->keyClass == KEY_CLASS_SOFT && key->id == id;
}

// Ends the entry, whichever way it is left.
struct EntryField {
    EntryField(const std::u16string& label, bool isPassword, const std::string& given) {
        bootStatusScreen->setLine(0, label);
        bootStatusScreen->setLine(1, NO_TEXT_ID);
        bootStatusScreen->setEditCancelSK(false);
        bootStatusScreen->setTextEntry(0, LONGEST, isPassword);
        bootStatusScreen->setLineText(0, widened(given));
        showBootStatusScreen();
    }
    ~EntryField() {
        bootStatusScreen->setTextEntry(false);
        bootStatusScreen->setSelectedAppLine(-1);
        bootStatusScreen->setEditCancelSK(true);
    }
};

std::optional<std::string> askForText(int label, bool isPassword, const std::string& known, Deadline confirmed) {
    BootKeys keys([](const BootKeys::Key&) { return false; });
    const EntryField field(labelled(label), isPassword, isPassword ? "" : known);
    const Deadline deadline = known.empty() ? Deadline(PATIENCE) : confirmed;
    while (const auto key = keys.next(deadline))
        if (const std::string typed = narrowed(bootStatusScreen->getLineText(0));
            isSoftKey(key, ENTER) && !typed.empty())
            return typed;
    return known.empty() || !deadline.passed() ? std::nullopt : std::optional(known);
}

// A passcode of digits is typed as one dials.
std::optional<std::string> askForDigits(int label) {
    constexpr int LABELS[] = {SK_BACKSPACE, SK_CLEAR, SK_ENTER};
    BootKeys keys([](const BootKeys::Key&) { return false; });
    for (const SoftKey key : {BACKSPACE, CLEAR, ENTER})
        bootStatusScreen->setSKs(key, rowFor(LABELS, key));
    std::string digits;
    std::optional<BootKeys::Key> key;
    const Deadline deadline = PATIENCE;
    do {
        if (isSoftKey(key, ENTER) && !digits.empty())
            break;
        if (isSoftKey(key, BACKSPACE) && !digits.empty())
            digits.pop_back();
        else if (isSoftKey(key, CLEAR))
            digits.clear();
        else if (key && key->id >= KEY_NUM_0 && key->id <= KEY_NUM_9 && digits.size() < LONGEST)
            digits += static_cast<char>('0' + keyIndex(key->id));
        bootStatusScreen->setLine(0, labelled(label, std::u16string(digits.size(), u'*')));
        bootStatusScreen->setLine(1, NO_TEXT_ID);
        showBootStatusScreen();
    } while ((key = keys.next(deadline)));
    return key ? std::optional(digits) : std::nullopt;
}

// True: the known one is taken.
std::optional<bool> offerKnownPassword(Deadline confirmed) {
    BootKeys keys([](const BootKeys::Key&) { return false; });
    BootKeys::label(SK_CLEAR, NO_TEXT_ID, SK_ENTER);
    showBootTexts(labelled(TEXT_VPN_PASSWORD, u"********"), NO_TEXT_ID);
    while (const auto key = keys.next(confirmed))
        if (isSoftKey(key, BootKeys::LEFT) || isSoftKey(key, BootKeys::RIGHT))
            return key->id == BootKeys::RIGHT;
    return confirmed.passed() ? std::optional(true) : std::nullopt;
}

// Keys of the boot screen go to whoever has it, and not to a call.
struct EntryPage {
    explicit EntryPage(BootScreenPage page) {
        waitForCraftEntry();
        bootScreenPage = page;
    }
    ~EntryPage() { bootScreenPage = BOOT_PAGE_NONE; }
};

}  // namespace

std::optional<std::string> VPNAskUserName(const VpnSettings& settings, Deadline confirmed) {
    const EntryPage page(BOOT_PAGE_USER_NAME);
    return askForText(TEXT_VPN_USERNAME, false, settings.user, confirmed);
}

std::optional<std::string> VPNAskPassword(const VpnSettings& settings, Deadline confirmed) {
    const EntryPage page(BOOT_PAGE_PASSWORD);
    if (settings.passwordKind == VpnPassword::passcodeOfDigits)
        return askForDigits(TEXT_VPN_PASSWORD);
    const std::string known = GetVPNConfig().password;
    if (!known.empty()) {
        const auto isTaken = offerKnownPassword(confirmed);
        if (!isTaken)
            return std::nullopt;
        if (*isTaken)
            return known;
    }
    return askForText(TEXT_VPN_PASSWORD, true, known, confirmed);
}

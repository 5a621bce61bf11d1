#include "application/53xx/phone/screen/softKeys/softKey.h"

#include "application/uimgr/services/uiMgr.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/palette.h"
#include "manager/resources/texts/textIds.h"

namespace {

using enum SoftKey::Action;

constexpr bool SUGGESTED = true;  // the key is highlighted as the most likely choice

D_SOFTKEY labelled(int textId, bool suggested = false) {
    return {.nType = SOFTKEY_TEXT_ID, .bHighlighted = suggested, .labelId = textId};
}

// The key shows the label of its button, and a check mark while the feature is on.
D_SOFTKEY featureKey(const ButtonSnapshot& button) {
    const bool isOn = button.lamps == LampState::active;
    const std::u16string label = isOn ? button.label.substr(0, D_SOFTKEY::LABEL_LENGTH - 1) + u'✓' : button.label;
    D_SOFTKEY record{.nType = SOFTKEY_TEXT};
    label.copy(record.label, D_SOFTKEY::LABEL_LENGTH);
    return record;
}

D_SOFTKEY emergencyKey() {
    D_SOFTKEY record = labelled(SK_EMERG);
    if (ordinaryLayout().colour)
        record.nBackColor = COLOUR_DARK_RED;
    return record;
}

D_SOFTKEY recordOf(const SoftKey& key, const PhoneSnapshot& snapshot) {
    // clang-format off
    switch (key.action) {
        case none:           return {};
        case answer:         return labelled(SK_ANSWER, SUGGESTED);
        case answerAndHold:  return labelled(SK_ANS_HOLD, SUGGESTED);
        case answerAndDrop:  return labelled(SK_ANS_DROP);
        case ignore:         return labelled(SK_IGNORE);
        case toVoiceMail:    return labelled(SK_TO_VMAIL);
        case resume:         return labelled(SK_RESUME, SUGGESTED);
        case bridge:         return labelled(SK_BRIDGE, SUGGESTED);
        case hold:           return labelled(SK_HOLD);
        case drop:           return labelled(SK_DROP);
        case clear:          return labelled(SK_CLEAR);
        case conference:     return labelled(SK_CONF);
        case addParty:       return labelled(SK_ADD);
        case join:           return labelled(SK_JOIN, SUGGESTED);
        case transfer:       return labelled(SK_TRANSFER);
        case complete:       return labelled(SK_COMPLETE, SUGGESTED);
        case cancelSetUp:    return labelled(SK_CANCEL);
        case details:        return labelled(SK_DETAILS);
        case otherFeature:   return featureKey(snapshot.button(key.button));
        case sendAllCalls:   return labelled(snapshot.isOn(FEATURE_SEND_ALL_CALLS) ? SK_SEND_ALL_ON : SK_SEND_ALL);
        case release:        return labelled(SK_RELEASE);
        case redial:         return labelled(SK_REDIAL);
        case emergency:      return emergencyKey();
        case history:        return labelled(TEXT_HISTORY);
        case contacts:       return labelled(SK_CONTACTS);
        case timer:          return labelled(CUIMgr::getInstance()->callTimerShown ? SK_TIMER_OFF : SK_TIMER_ON);
        case greeting:       return labelled(snapshot.greetingPlays ? SK_STOP : SK_GREETING);
        case lightOff:       return {.nType = SOFTKEY_BACKLIGHT};
        case askLogOut:      return labelled(SK_LOG_OUT);
        case more:           return labelled(SK_MORE);
        case selectRow:      return labelled(SK_SELECT, SUGGESTED);
        case exitView:       return labelled(SK_EXIT);
        case cancel:         return labelled(SK_CANCEL);
        case back:           return labelled(SK_BACK);
        case dialNumber:     return labelled(SK_CALL, SUGGESTED);
        case backspace:      return {.nType = SOFTKEY_BACKSPACE};
        case clearNumber:    return {.nType = SOFTKEY_CLEAR};
        case silenceParty:   return labelled(SK_SILENCE);
        case dropParty:      return labelled(SK_DROP);
        case refreshParties: return labelled(SK_REFRESH);
        case logIn:          return labelled(SK_LOGIN);
        case logOut:         return labelled(SK_LOG_OUT);
        case sleepMode:      return labelled(SK_SLEEP);
    }
    // clang-format on
    return {};
}

}  // namespace

std::vector<D_SOFTKEY> softKeyRecords(const SoftKeys& keys, const PhoneSnapshot& snapshot) {
    std::vector<D_SOFTKEY> records;
    for (const SoftKey& key : keys)
        records.push_back(recordOf(key, snapshot));
    return records;
}

#include "application/53xx/phone/screen/softKeys/softKey.h"

#include <algorithm>

#include "application/uimgr/services/uiMgr.h"
#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/display/palette.h"
#include "manager/resources/texts/textIds.h"

namespace {

constexpr bool SUGGESTED = true;  // it is highlighted: what the user most likely wants

struct Label {
    SoftKey::Action action;
    int textId;
    bool suggested = false;
};

constexpr Label LABELS[] = {
    {SoftKey::answer, SK_ANSWER, SUGGESTED},
    {SoftKey::answerAndHold, SK_ANS_HOLD, SUGGESTED},
    {SoftKey::answerAndDrop, SK_ANS_DROP},
    {SoftKey::ignore, SK_IGNORE},
    {SoftKey::toVoiceMail, SK_TO_VMAIL},
    {SoftKey::resume, SK_RESUME, SUGGESTED},
    {SoftKey::bridge, SK_BRIDGE, SUGGESTED},
    {SoftKey::hold, SK_HOLD},
    {SoftKey::drop, SK_DROP},
    {SoftKey::clear, SK_CLEAR},
    {SoftKey::conference, SK_CONF},
    {SoftKey::addParty, SK_ADD},
    {SoftKey::join, SK_JOIN, SUGGESTED},
    {SoftKey::transfer, SK_TRANSFER},
    {SoftKey::complete, SK_COMPLETE, SUGGESTED},
    {SoftKey::cancelSetUp, SK_CANCEL},
    {SoftKey::details, SK_DETAILS},
    {SoftKey::release, SK_RELEASE},
    {SoftKey::redial, SK_REDIAL},
    {SoftKey::emergency, SK_EMERG},
    {SoftKey::history, TEXT_HISTORY},
    {SoftKey::contacts, SK_CONTACTS},
    {SoftKey::askLogOut, SK_LOG_OUT},
    {SoftKey::more, SK_MORE},
    {SoftKey::selectRow, SK_SELECT, SUGGESTED},
    {SoftKey::exitView, SK_EXIT},
    {SoftKey::cancel, SK_CANCEL},
    {SoftKey::back, SK_BACK},
    {SoftKey::dialNumber, SK_CALL, SUGGESTED},
    {SoftKey::silenceParty, SK_SILENCE},
    {SoftKey::dropParty, SK_DROP},
    {SoftKey::refreshParties, SK_REFRESH},
    {SoftKey::logIn, SK_LOGIN},
    {SoftKey::logOut, SK_LOG_OUT},
    {SoftKey::sleepMode, SK_SLEEP},
};

D_SOFTKEY labelled(int textId, bool suggested = false) {
    return {.nType = SOFTKEY_TEXT_ID, .bHighlighted = suggested, .labelId = textId};
}

// It has the label of its button, and a check mark while the feature is on.
D_SOFTKEY featureKey(const ButtonFacts& button) {
    const bool isOn = button.lamps == LampState::active;
    const std::u16string label = isOn ? button.label.substr(0, D_SOFTKEY::LABEL_LENGTH - 1) + u'✓' : button.label;
    D_SOFTKEY record{.nType = SOFTKEY_TEXT};
    label.copy(record.label, D_SOFTKEY::LABEL_LENGTH);
    return record;
}

D_SOFTKEY recordOf(const SoftKey& key, const PhoneFacts& facts) {
    switch (key.action) {
        case SoftKey::none:
            return {};
        case SoftKey::otherFeature:
            return featureKey(facts.button(key.button));
        case SoftKey::sendAllCalls:
            return labelled(facts.isOn(FEATURE_SEND_ALL_CALLS) ? SK_SEND_ALL_ON : SK_SEND_ALL);
        case SoftKey::timer:
            return labelled(CUIMgr::getInstance()->callTimerShown ? SK_TIMER_OFF : SK_TIMER_ON);
        case SoftKey::greeting:
            return labelled(facts.greetingPlays ? SK_STOP : SK_GREETING);
        case SoftKey::lightOff:
            return {.nType = SOFTKEY_BACKLIGHT};
        case SoftKey::backspace:
            return {.nType = SOFTKEY_BACKSPACE};
        case SoftKey::clearNumber:
            return {.nType = SOFTKEY_CLEAR};
        default:
            break;
    }
    const Label& label = *std::ranges::find(LABELS, key.action, &Label::action);
    D_SOFTKEY record = labelled(label.textId, label.suggested);
    if (key.action == SoftKey::emergency && ordinaryLayout().colour)
        record.nBackColor = COLOUR_DARK_RED;
    return record;
}

}  // namespace

std::vector<D_SOFTKEY> softKeyRecords(const SoftKeys& keys, const PhoneFacts& facts) {
    std::vector<D_SOFTKEY> records;
    for (const SoftKey& key : keys)
        records.push_back(recordOf(key, facts));
    return records;
}

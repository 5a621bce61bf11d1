#include "application/53xx/phone/screen/softKeys/callKeys.h"

#include <algorithm>

#include "application/53xx/phone/screen/screenTexts.h"
#include "application/53xx/phone/screen/softKeys/featureKeys.h"
#include "manager/data/setting.h"
#include "manager/graphics/display/displayState.h"
#include "platform/tables/rowFor.h"

namespace {

using enum SoftKey::Action;

struct StateRow {
    int subTitle;
    int prompt;
    SoftKey::Action keys[6];  // empty if they depend on more than the state: see keysOf()
};

// Indexed by AppearanceState.
// clang-format off
constexpr StateRow SoftKeyTable[] = {
    {NO_TEXT_ID,              NO_TEXT_ID,                               {}},
    {TEXT_DIALING,            PROMPT_DIAL_OR_PRESS_CONTACTS_OR_HISTORY, {}},
    {TEXT_INCOMING_CALL,      NO_TEXT_ID,                               {}},
    {TEXT_ACTIVE_CALL,        NO_TEXT_ID,                               {}},
    {TEXT_CONFERENCE,         PROMPT_PRESS_ADD_TO_ADD_TO_CONFERENCE,    {hold, addParty, drop, details, sendAllCalls, transfer}},
    {TEXT_CALL_ON_HOLD,       PROMPT_PRESS_RESUME_TO_TALK,              {resume, sendAllCalls}},
    {TEXT_CONFERENCE_ON_HOLD, PROMPT_PRESS_RESUME_TO_TALK,              {resume, sendAllCalls}},
    {TEXT_CONFERENCE_SETUP,   PROMPT_DIAL_OR_PRESS_CONTACTS_OR_HISTORY, {history, contacts, clear, cancelSetUp}},
    {TEXT_CONFERENCE_SETUP,   PROMPT_PRESS_JOIN_TO_ADD_TO_CONFERENCE,   {join, drop, hold, cancelSetUp}},
    {TEXT_TRANSFER_TO,        PROMPT_ENTER_TRANSFER_DESTINATION,        {history, contacts, clear, cancelSetUp}},
    {TEXT_TRANSFER_CONNECTED, PROMPT_PRESS_COMPLETE_TO_TRANSFER_CALL,   {complete, drop, hold, cancelSetUp}},
    {TEXT_BRIDGED_LINE_IN_USE, PROMPT_PRESS_BRIDGE_TO_JOIN_CALL,        {none, bridge}},
};
// clang-format on

constexpr size_t POSITIONS = 4;

// The setting AGTACTIVESK chooses the soft keys of an agent who is talking.
enum AgentKeys { RELEASE_ON_FIRST_PAGE = 0, RELEASE_ON_BOTH_PAGES = 1, ORDINARY_KEYS = 3 };

// The administrator may disable some keys for agents.
bool CallCenterRestrictions(const PhoneSnapshot& snapshot) {
    return snapshot.agent.loggedIn && setting<eDATA_CCBTNSTAT>() == 0 && !isZpxMode;
}

bool CallCenterKeyAllowed(SoftKey::Action action, const PhoneSnapshot& snapshot) {
    if (!CallCenterRestrictions(snapshot))
        return true;
    return !(action == hold && setting<eDATA_HOLDSTAT>() == 0) && !(action == drop && setting<eDATA_DROPSTAT>() == 0) &&
           !(action == conference && setting<eDATA_CONFSTAT>() == 0) &&
           !(action == transfer && setting<eDATA_XFERSTAT>() == 0);
}

// Returns whether the key is available now.
bool isAvailable(SoftKey::Action action, const PhoneSnapshot& snapshot, const ButtonSnapshot& call) {
    switch (action) {
        case sendAllCalls:
            return snapshot.has(FEATURE_SEND_ALL_CALLS);
        case toVoiceMail:
            return call.kind == ButtonSnapshot::ownAppearance && snapshot.has(FEATURE_SEND_ALL_CALLS) &&
                   snapshot.button(snapshot.find(FEATURE_SEND_ALL_CALLS)).lamps == LampState::idle;
        case details:
            return snapshot.has(FEATURE_CONFERENCE_DISPLAY);
        case release:
            return snapshot.has(FEATURE_RELEASE) && setting<eDATA_AGTACTIVESK>() <= RELEASE_ON_BOTH_PAGES;
        case addParty:
            return call.nativeCode != NATIVE_FULL_CONFERENCE;
        case redial:
            return snapshot.hasRedials && !snapshot.stationLocked && setting<eDATA_APPSTAT>() != 0;
        case history:
            return setting<eDATA_APPSTAT>() % 2 == 1;
        case askLogOut:
            return snapshot.allCallsIdle();
        case timer:
            return hasTimerKey();
        case greeting:
            return snapshot.agent.loggedIn && !snapshot.agent.greetings.empty();
        default:
            return CallCenterKeyAllowed(action, snapshot);
    }
}

SoftKeys ringingKeys(const PhoneSnapshot& snapshot, const ButtonSnapshot& call, bool secondPage) {
    const bool hasGreeting = isAvailable(greeting, snapshot, call);
    if (!snapshot.isTalkingOrInSetUp())
        return hasGreeting ? SoftKeys{answer} : SoftKeys{answer, toVoiceMail, ignore};
    if (!hasGreeting)
        return {answerAndHold, answerAndDrop, toVoiceMail, ignore};
    return secondPage ? SoftKeys{ignore, toVoiceMail, greeting, more}
                      : SoftKeys{answerAndHold, answerAndDrop, greeting, more};
}

SoftKeys talkingAgentKeys(const PhoneSnapshot& snapshot, const ButtonSnapshot& call, bool secondPage) {
    const auto available = [&](const SoftKey& key) { return isAvailable(key.action, snapshot, call); };
    const auto either = [&](SoftKey preferred, SoftKey alternative) {
        return available(preferred) ? preferred : alternative;
    };
    SoftKeys all;
    std::ranges::copy_if(SoftKeys{hold, greeting, release, transfer, conference, timer}, std::back_inserter(all),
                         available);
    if (CallCenterRestrictions(snapshot) && all.size() <= POSITIONS)
        return all;
    const SoftKey moreKey = all.size() >= POSITIONS ? more : none;
    const bool releaseHere = !secondPage || setting<eDATA_AGTACTIVESK>() == RELEASE_ON_BOTH_PAGES;
    const SoftKey third = releaseHere ? either(release, transfer) : either(transfer, release);
    if (secondPage)
        return {either(timer, hold), either(conference, greeting), third, moreKey};
    return {either(hold, timer), either(greeting, conference), third, moreKey};
}

SoftKeys talkingKeys(const PhoneSnapshot& snapshot, const ButtonSnapshot& call, bool secondPage) {
    if (snapshot.agent.loggedIn && setting<eDATA_AGTACTIVESK>() != ORDINARY_KEYS)
        return talkingAgentKeys(snapshot, call, secondPage);
    return {hold, conference, ringBackKey(snapshot, call, transfer),
            hasTimerKey() ? timer : talkKey(snapshot, call, drop)};
}

SoftKeys keysOf(const PhoneSnapshot& snapshot, const ButtonSnapshot& call, bool secondPage) {
    if (call.state == CS_IDLE)
        return idleKeys(snapshot, secondPage);
    if (call.state == CS_DIALING)
        return diallingKeys(snapshot);
    if (call.state == CS_ALERTING)
        return ringingKeys(snapshot, call, secondPage);
    if (call.state == CS_ACTIVE)
        return talkingKeys(snapshot, call, secondPage);
    if (call.state == CS_CONFERENCE && !isAvailable(details, snapshot, call) &&
        !isAvailable(sendAllCalls, snapshot, call))
        return {hold, addParty, drop, transfer};
    const auto& keys = rowFor(SoftKeyTable, call.state).keys;
    return {std::begin(keys), std::end(keys)};
}

std::u16string subTitleOf(const ButtonSnapshot& call) {
    if (call.state != CS_IDLE)
        return textOf(rowFor(SoftKeyTable, call.state).subTitle);
    return call.kind == ButtonSnapshot::bridgedAppearance ? textOf(TEXT_BRIDGED_LINE) : VENDOR_NAME;
}

std::u16string promptOf(const PhoneSnapshot& snapshot, const ButtonSnapshot& call) {
    if (call.isRinging() && call.kind == ButtonSnapshot::bridgedAppearance)
        return collapseSpaces(textOf(TEXT_CALL_FOR) + u' ' + call.label);
    if (call.state == CS_CONFERENCE && isAvailable(details, snapshot, call))
        return textOf(PROMPT_PRESS_DETAILS_FOR_CONF_MEMBERS);
    if (call.state == CS_CONFERENCE && !isAvailable(addParty, snapshot, call))
        return textOf(TEXT_MAXIMUM_CONFERENCE_SIZE_REACHED);
    return textOf(rowFor(SoftKeyTable, call.state).prompt);
}

}  // namespace

PageControls controlsForCall(const PhoneSnapshot& snapshot, int button, bool secondPage) {
    const ButtonSnapshot& call = snapshot.button(button);
    SoftKeys keys = keysOf(snapshot, call, secondPage);
    std::ranges::replace_if(
        keys, [&](const SoftKey& key) { return !isAvailable(key.action, snapshot, call); }, none);
    while (!keys.empty() && keys.back().action == none)
        keys.pop_back();
    return {subTitleOf(call), promptOf(snapshot, call), keys};
}

#include "application/53xx/phone/display/serverDisplay.h"

#include <utility>

#include "application/53xx/phone/agent/agentController.h"
#include "application/53xx/phone/callLog/callEntries.h"
#include "application/53xx/phone/display/collapseSpaces.h"
#include "application/53xx/phone/display/dcpCharacters.h"
#include "application/53xx/phone/keys/digitEcho.h"
#include "application/53xx/phone/phoneTimers.h"
#include "application/53xx/phone/screen/phoneScreen.h"
#include "application/53xx/phone/states/autoAnswer.h"
#include "application/53xx/phone/states/callEvents.h"
#include "application/53xx/phone/states/callProgress.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/contacts.h"
#include "core/messages/to/topLine.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/data/setting.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr auto CALL_TEXT_DELAY = 500ms, GENERAL_TEXT_DELAY = 100ms;

bool isMerged() {
    return setting<eDATA_DBMERGESTAT>() == 1;
}

std::u16string withPhoneMarkers(std::u16string text) {
    return isMerged() ? MarkForwarding(std::move(text)) : text;
}

}  // namespace

ServerDisplay& serverDisplay() {
    static NeverDestroyed<ServerDisplay> display;
    return *display;
}

std::u16string MarkForwarding(std::u16string text) {
    constexpr std::u16string_view WORDS[] = {u" ==> ", u" FWD ", u" CVG "}, PHONE_MARKER = u"  ►  ";
    for (size_t position = 0; position < text.size(); ++position) {
        if (text[position] == u'→')
            return text.replace(position, 1, u"►");
        for (const std::u16string_view word : WORDS)
            if (text.compare(position, word.size(), word) == 0)
                return text.replace(position, word.size(), PHONE_MARKER);
    }
    return text;
}

void ServerDisplay::DcpE3msg(OctetView message, bool utf8) {
    m_charactersWritten = 0;
    for (const display::Command& command : display::readCommands(message, utf8, isMerged()))
        std::visit([this](const auto& each) { execute(each); }, command);
    if (CCaFb* button = addressedButton())
        updateCallText(*button);
    else if (m_model.DisplayCA() == NO_BUTTON)
        updateGeneralText();
}

CCaFb* ServerDisplay::addressedButton() {
    const int index = m_model.DisplayCA();
    return index >= 0 ? &m_model.buttons[index] : nullptr;
}

// The first character of the line may be the number of an appearance, which must not be converted.
void ServerDisplay::execute(const display::Character& character) {
    DisplayLine& line = m_model.display;
    const size_t position = line.cursor();
    const bool startsWord = position == 0 || line.text()[position - 1] == u' ' ||
                            (position == DisplayLine::PREFIX_LENGTH && m_model.DisplayCA() != NO_BUTTON);
    const bool mayBeAddress = position == 0 && character.unit <= MAX_CAFB;
    const bool needsConversion = character.isDcpCode && !mayBeAddress;
    line.write(needsConversion ? dcpCharToUnicode(character.unit, startsWord, DcpCharacterSet::programmed())
                               : character.unit);
    ++m_charactersWritten;
}

void ServerDisplay::execute(display::Erase erase) {
    if (erase == display::Erase::toEnd)
        return m_model.display.eraseToEnd();
    TakeDisplayInfo();
    if (erase == display::Erase::toCursor)
        return m_model.display.eraseToCursor();
    m_model.display.erase();
    m_charactersWritten = 0;
    m_proceedingReported = false;
    if (!std::exchange(m_model.generalText, {}).empty())
        displayDirectoryMessage();
}

// If the server moves back only to rewrite part of the line, the contacts are searched when it has finished.
void ServerDisplay::execute(display::MoveCursor move) {
    if (move.column == 0 || (move.column < m_model.display.cursor() && setting<eDATA_ABKNAME>() == 0))
        TakeDisplayInfo();
    m_model.display.moveTo(move.column);
}

void ServerDisplay::execute(display::PrivateNumber) {
    m_numberIsPrivate = true;
    if (CCaFb* button = addressedButton())
        button->call.flags.privateNumber = true;
}

void ServerDisplay::execute(const display::CallerInfo& info) {
    const auto field = [line = m_model.display.text()](size_t start, size_t length) {
        return withoutTrailingSpaces(line.substr(std::min(start, line.size()), length));
    };
    if (CCaFb* button = addressedButton()) {
        button->call.LogEscTinfo(field(info.nameStart, info.nameLength), field(info.numberStart, info.numberLength));
        if (info.answered && button->callTimer.isRunning())
            logCallStart(*button, CallKind::answered, button->callTimer.mode());
    }
    TakeDisplayInfo();
}

void ServerDisplay::updateGeneralText() {
    std::u16string text(m_model.display.text().substr(0, DisplayLine::GENERAL_TEXT_LENGTH));
    text[0] = std::max(text[0], u' ');
    m_model.generalText = collapseSpaces(withPhoneMarkers(text));
    if (!CPhoneScreen::GetInstance().awaitsDisplayLine())
        displayDirectoryMessage();
    else if (!m_textTimer.isRunning())
        m_textTimer.start(GENERAL_TEXT_DELAY, TASK_PHONE, PHONE_TIMER, {PhoneTimer::textSettled});
}

void ServerDisplay::showGeneralText() const {
    const bool isShownBelow = CPhoneScreen::GetInstance().showsInfoLine();
    sendToTask(TASK_TOPLINE, TOP_LINE_DISPLAY, {isShownBelow ? u"" : m_model.generalText});
}

void ServerDisplay::displayDirectoryMessage() {
    showGeneralText();
    agentController().id.readGeneralText(m_model.generalText);
}

void ServerDisplay::updateCallText(CCaFb& button) {
    constexpr size_t LENGTH_WITH_ONE_DIGIT = DisplayLine::PREFIX_LENGTH + 1;
    const bool leavesHeldCall = setting<eDATA_CALLAPPRSELMODE>() == 1 && m_model.states.State(button.index) == CS_HELD;
    if (!leavesHeldCall)
        m_model.lastDisplayedCA = button.index;
    if (m_incompleteCA != button.index) {
        TakeDisplayInfo();
        m_incompleteCA = button.index;
        m_callerTimer.start(CALL_TEXT_DELAY, TASK_PHONE, PHONE_TIMER, {PhoneTimer::callerSettled});
    }

    button.display = withPhoneMarkers(m_model.display.callText());
    button.call.readDisplay(button.display, isMerged());
    agentController().id.readCallText(button.display);
    autoAnswer().readText(button);
    if (m_model.display.cursor() == DisplayLine::PREFIX_LENGTH)
        echoDigitsTypedAhead(button);

    if (m_charactersWritten > 1 && m_model.display.serverCursor() > LENGTH_WITH_ONE_DIGIT &&
        !std::exchange(m_proceedingReported, true))
        CAswMsgEvent(LampEvent::proceeding, button.index);
    if (button.state() == LampState::active && !button.callTimer.isRunning() && showsDialledCall(button.index))
        logCallStart(button, CallKind::outgoing, CallTimer::Mode::foreground);
}

bool ServerDisplay::showsDialledCall(int index) const {
    constexpr size_t LENGTH_WITH_TWO_DIGITS = DisplayLine::PREFIX_LENGTH + 2;
    return !m_model.displayAcceptsDigits && m_model.display.cursor() > LENGTH_WITH_TWO_DIGITS &&
           m_model.DisplayCA() == index;
}

void ServerDisplay::TakeDisplayInfo() {
    m_callerTimer.cancel();
    if (const int index = std::exchange(m_incompleteCA, NO_BUTTON); index != NO_BUTTON)
        PairCaller(m_model.buttons[index]);
}

void ServerDisplay::PairCaller(CCaFb& button) {
    agentController().requestCallerInfo();
    button.contactIndex = CCaFb::NO_CONTACT;
    if (setting<eDATA_ABKNAME>() == 1 && !button.call.numberToLookUp().empty())
        sendToTask(TASK_ADDRBK, PAIR_CALLER, {button.call.numberToLookUp(), button.index, button.call.pairingTag});
}

// The response of the contacts may be outdated: the call has ended, or a newer text names somebody else, for which
// there will be another search.
void ServerDisplay::applyContact(CCaFb& button, int contact, std::u16string_view name) const {
    if (!button.call.numberToLookUp().empty() && m_incompleteCA != button.index)
        button.showContact(contact, name);
}

void ServerDisplay::DcpDisplayControl(uint8_t code) {
    if (code == EDITING_ON || code == EDITING_OFF)
        m_model.serverAllowsEditing = code == EDITING_ON;
    else if (code >= DIALLING && code <= LAST_DIALLING_MODE)
        m_model.displayAcceptsDigits = code == DIALLING;
    if (code != NUMBER_COMPLETE)
        return;
    callProgress().updatePendingStates();
    if (m_model.currentCA != NO_BUTTON)
        endDialling(m_model.buttons[m_model.currentCA]);
}

// One or two digits are treated as the code of a feature, which does not make a call.
void ServerDisplay::endDialling(CCaFb& button) {
    constexpr size_t MIN_NUMBER_LENGTH = 3;
    const bool isNumber = button.call.digits().size() >= (m_numberIsPrivate ? 1 : MIN_NUMBER_LENGTH);
    const bool isOffHook = audioIsOffHook();
    if (isNumber && isOffHook && !button.callTimer.isRunning()) {
        m_numberIsPrivate = false;
        button.call.collectsDigits = false;
        logCallStart(button, CallKind::outgoing, CallTimer::Mode::foreground);
    }
    if (InUseHere(m_model.states.State(button.index)))
        button.call.collectsDigits = false;
    if (isOffHook)
        CAswMsgEvent(LampEvent::diallingOver, button.index);
}

void ServerDisplay::reset() {
    m_model.display.erase();
    m_model.generalText.clear();
    m_model.displayAcceptsDigits = true;
    m_proceedingReported = m_numberIsPrivate = false;
    m_incompleteCA = NO_BUTTON;
    m_callerTimer.cancel();
    m_textTimer.cancel();
}

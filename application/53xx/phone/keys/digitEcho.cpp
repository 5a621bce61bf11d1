/*
 * Stores dialled digits with their call and, independently, echoes them to the display line.
 * AddDialString() does both. Digits that no appearance can take yet collect in one shared buffer,
 * which moves to a call with the next stored digit, or through echoDigitsTypedAhead() or
 * keepDialledDigits(). The buffer and the first digit on an idle appearance share one timer, whose
 * expiry drops what has not led to a call.
 */
#include "application/53xx/phone/keys/digitEcho.h"

#include <utility>

#include "application/53xx/phone/agent/agentController.h"
#include "application/53xx/phone/phoneTimers.h"
#include "core/timers/messageTimer.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

MessageTimer& digitTimer() {
    static NeverDestroyed<MessageTimer> timer;
    return *timer;
}

// Digits to keep until the server has selected an appearance. Used while there is no current one, or its call is
// ringing or held.
std::string& typedAhead() {
    static NeverDestroyed<std::string> digits;
    return *digits;
}

bool mayDial(const CCaFb& button) {
    const LampState state = button.lamps.lastingState();
    return state == LampState::idle || state == LampState::active;
}

// The exchange empties the buffer before the digits are stored, so that none can be moved twice.
void moveTypedAheadTo(CCaFb& button) {
    for (const char digit : std::exchange(typedAhead(), {}))
        button.call.StoreDigit(digit);
}

void startDigitTimer(int index) {
    digitTimer().start(1s, TASK_PHONE, PHONE_TIMER, {PhoneTimer::digitsUnused, index});
}

void store(std::string_view digits) {
    CallModel& model = callModel();
    CCaFb* button = model.currentCA == NO_BUTTON ? nullptr : &model.buttons[model.currentCA];
    if (!button || !mayDial(*button)) {
        typedAhead() += digits;
        return startDigitTimer(NO_BUTTON);
    }
    // These digits are dropped rather than buffered, otherwise they would turn up in a later call.
    if (button->callTimer.isRunning() || !button->call.collectsDigits)
        return;
    if (button->call.digits().empty() && button->state() == LampState::idle)
        startDigitTimer(button->index);
    // Going through the buffer keeps the order: if "1" is still waiting there when "2" arrives,
    // the call receives "12".
    typedAhead() += digits;
    moveTypedAheadTo(*button);
}

template <typename Digits>
void echo(CCaFb& button, const Digits& digits) {
    CallModel& model = callModel();
    for (const char16_t digit : digits)
        model.display.echoDigit(digit);
    button.display = model.display.callText();
    agentController().id.readCallText(button.display);
}

// Replaces the text of the row only while it is the beginning of the dialled digits, e.g. "12"
// becomes "123". Any other text in the row is kept.
void showInOwnRow(CCaFb& button) {
    if (button.call.digits().starts_with(button.display))
        button.display = button.call.digits();
}

}  // namespace

// The phone displays digits only if the server has written nothing but the address to the display line.
void AddDialString(std::string_view digits) {
    CallModel& model = callModel();
    // Comes before the checks below, since the digits belong to the call even if they are not
    // displayed.
    store(digits);
    const int index = model.nativeMode ? NATIVE_BUTTON : model.DisplayCA();
    const bool mayBeAskedForCode = index == NO_BUTTON && !model.generalText.empty();
    if (!model.displayAcceptsDigits || mayBeAskedForCode)
        return;
    if (index != model.currentCA && IsDialingState(model.states.State(model.currentCA)))
        return showInOwnRow(model.buttons[model.currentCA]);  // the display line is about another call now
    if (index < 0 || model.display.serverCursor() > DisplayLine::PREFIX_LENGTH)
        return;
    CCaFb& button = model.buttons[index];
    if (model.nativeMode && !button.lamps.isLit())
        return;
    // Digits start after the prefix, so a cursor that is still inside it must be moved first.
    if (model.display.cursor() < DisplayLine::PREFIX_LENGTH)
        model.display.moveTo(DisplayLine::PREFIX_LENGTH);
    echo(button, digits);
}

void echoDigitsTypedAhead(CCaFb& button) {
    if (!button.call.collectsDigits || button.callTimer.isRunning() || !mayDial(button))
        return;
    moveTypedAheadTo(button);
    if (!button.call.digits().empty())
        echo(button, button.call.digits());
}

void keepDialledDigits(CCaFb& button, bool wasIdle) {
    if (wasIdle)
        moveTypedAheadTo(button);
    discardDigitsTypedAhead();
}

void discardDigitsTypedAhead() {
    digitTimer().cancel();
    typedAhead().clear();
}

void DigitTimerExpired(int index) {
    typedAhead().clear();
    // A lit lamp means that the appearance has come into use, so its digits must stay.
    if (index != NO_BUTTON && !callModel().buttons[index].lamps.isLit())
        callModel().buttons[index].clearCallDetails();
}

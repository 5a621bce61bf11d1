#include "application/53xx/phone/keys/digitEcho.h"

#include "application/53xx/phone/agent/agentDesk.h"
#include "application/53xx/phone/phoneTimers.h"
#include "core/timers/messageTimer.h"

namespace {

MessageTimer& digitTimer() {
    static MessageTimer& timer = *new MessageTimer;
    return timer;
}

void store(std::string_view digits) {
    CallModel& model = callModel();
    if (model.selectedCA == NO_BUTTON)
        return;
    CCaFb& button = model.buttons[model.selectedCA];
    if (button.callTimer.isRunning() || !button.call.digitCollection)
        return;
    if (button.call.digits().empty() && button.state() == LampState::idle)
        digitTimer().start(1s, TASK_PHONE, PHONE_TIMER, {PhoneTimer::digitsUnused, button.index});
    for (const char digit : digits)
        button.call.StoreDigit(digit);
}

template <typename Digits>
void echo(CCaFb& button, const Digits& digits) {
    CallModel& model = callModel();
    for (const char16_t digit : digits)
        model.display.echo(digit);
    button.display = model.display.callText();
    agentDesk().id.readCallText(button.display);
}

}  // namespace

// The phone echoes only while the server has written no more than the address.
void AddDialString(std::string_view digits) {
    CallModel& model = callModel();
    store(digits);
    const int index = model.nativeMode ? NATIVE_BUTTON : model.DisplayCA();
    if (index < 0 || !model.diallingPermitted || model.display.length() > DisplayLine::ADDRESS_PLACES)
        return;
    CCaFb& button = model.buttons[index];
    if (model.nativeMode && !button.lamps.isLit())
        return;
    if (model.display.cursor() < DisplayLine::ADDRESS_PLACES)
        model.display.moveTo(DisplayLine::ADDRESS_PLACES);
    echo(button, digits);
}

void echoDigitsTypedAhead(CCaFb& button) {
    if (button.call.digitCollection && !button.callTimer.isRunning() && !button.call.digits().empty())
        echo(button, button.call.digits());
}

void keepDialledDigits() {
    digitTimer().cancel();
}

void DigitTimerExpired(CCaFb& button) {
    if (!button.lamps.isLit())
        button.forgetCallDetails();
}

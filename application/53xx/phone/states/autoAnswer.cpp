#include "application/53xx/phone/states/autoAnswer.h"

#include <utility>

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/keys/buttonPress.h"
#include "application/53xx/phone/phoneTimers.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/audio.h"
#include "core/text/utf8Text.h"
#include "manager/data/setting.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr auto ONE_RING = 1250ms;

bool mustAnswer(const CCaFb& button) {
    enum { ALWAYS = 1, OWN_LINES, FOR_AGENT, AGENTS_OWN_LINES };
    const int mode = setting<eDATA_AUTOANSSTAT>();
    const bool lineMatches = !button.isBridged() || mode == ALWAYS || mode == FOR_AGENT;
    const bool userMatches = callModel().agent.loggedIn || mode <= OWN_LINES;
    return mode != 0 && lineMatches && userMatches &&
           button.display.find(fromUtf8(setting<eDATA_AUTOANSSTRING>())) != std::u16string::npos;
}

// Returns false for a call that the user ignores, and for a held call that rings to remind the user.
bool isNewCall(const CCaFb& button) {
    return button.state() == LampState::alerting && button.waitingSince != 0 && !button.callTimer.isRunning();
}

}  // namespace

AutoAnswer& autoAnswer() {
    static NeverDestroyed<AutoAnswer> answer;
    return *answer;
}

void AutoAnswer::AutoAnsCA(const CCaFb& ringing) {
    for (int* earlier : {&m_ringing, &m_answered})
        if (*earlier == ringing.index)
            *earlier = NO_BUTTON;
    if (!mustAnswer(ringing))
        return;
    m_ringing = ringing.index;
    if (setting<eDATA_AUTOANSALERT>() == 1)
        m_timer.start(ONE_RING, TASK_PHONE, PHONE_TIMER, {PhoneTimer::autoAnswer});
    else
        answer();
}

void AutoAnswer::readText(const CCaFb& button) {
    if (isNewCall(button) && button.index != m_ringing && button.index != m_answered)
        AutoAnsCA(button);
}

void AutoAnswer::answer() {
    const ButtonSet& buttons = callModel().buttons;
    const int index = std::exchange(m_ringing, NO_BUTTON);
    const auto wouldBeDisturbed = [index](const CCaFb& other) {
        const LampState state = other.state();
        return other.isCallAppearance() && other.index != index &&
               (state == LampState::alerting || state == LampState::denial || state == LampState::active);
    };
    if (index == NO_BUTTON || !isNewCall(buttons[index]) ||
        std::ranges::any_of(buttons.phoneAndModules(), wouldBeDisturbed))
        return;
    m_answered = index;
    SendDCPbtn(index);
}

void AutoAnswer::announce(const CCaFb& answered) {
    if (std::exchange(m_answered, NO_BUTTON) == answered.index)
        sendToTask(TASK_AUDIO, PLAY_ZIP_TONE);
}

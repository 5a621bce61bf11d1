/*
 * Splits a number into timed steps and sends them to the parser task one at a time. dial() queues
 * the steps and starts the timer; when it expires, runNextStep() sends the front step, passes its
 * digits to AddDialString() and starts the timer for the next one. The queue belongs to a single
 * appearance, and is cleared when that call is left or a block is refused.
 */
#include "application/53xx/phone/keys/dialStrings.h"

#include <algorithm>
#include <utility>

#include "application/53xx/phone/callModel.h"
#include "application/53xx/phone/keys/digitEcho.h"
#include "application/53xx/phone/phoneTimers.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/parser.h"
#include "manager/audio/audio/audioQueries.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr std::chrono::milliseconds DIAL_TONE_DELAY = 500ms, FIRST_KEY_DELAY = 200ms, PAUSE = 2s;

}  // namespace

// Walks through the parts between commas and carries the accumulated delay to the next step.
// Without blocks, "9,12" becomes 9 after 500 ms, 1 after 2200 ms (200 ms + 2 s) and 2 after 0 ms.
// An empty part adds only its pause, and a comma at the end has no effect.
std::vector<DialStep> dialSteps(std::string_view characters, bool enbloc, bool smart) {
    std::vector<DialStep> steps;
    auto delay = DIAL_TONE_DELAY;
    for (size_t start = 0; start < characters.size(); delay += PAUSE) {
        const std::string_view part = characters.substr(start, characters.find(',', start) - start);
        const bool isSmart = smart && start == 0;
        if (part.size() > 1 && (enbloc || (isSmart && part[0] == '+'))) {
            steps.push_back(
                {std::exchange(delay, {}), isSmart ? DialStep::smartBlock : DialStep::block, std::string(part)});
        } else {
            // A part with a single character is sent as a key even if the server supports blocks.
            // Characters that the dial pad lacks are skipped and do not use up the delay.
            for (const char digit : part) {
                if (DIAL_PAD.find(digit) == DIAL_PAD.npos)
                    continue;
                steps.push_back({delay, DialStep::key, {digit}});
                delay = steps.size() == 1 && !enbloc ? FIRST_KEY_DELAY : 0ms;
            }
        }
        start += part.size() + 1;
    }
    return steps;
}

DialStrings& dialStrings() {
    static NeverDestroyed<DialStrings> strings;
    return *strings;
}

void DialStrings::dial(const std::vector<DialStep>& steps, int call) {
    if (std::ranges::equal(m_steps, steps))
        return;
    if (!m_steps.empty() && (call != m_call || hasLeftCall()))
        AbortStrDial();
    m_call = call;
    m_callWasInUse = false;
    const bool wasIdle = m_steps.empty();
    m_steps.insert(m_steps.end(), steps.begin(), steps.end());
    // If steps were pending, the timer already runs for the front one, and runNextStep() will
    // reach the new ones.
    if (wasIdle)
        schedule();
}

void DialStrings::AbortStrDial() {
    m_steps.clear();
    m_timer.cancel();
}

void DialStrings::schedule() {
    if (!m_steps.empty())
        m_timer.start(m_steps.front().delay, TASK_PHONE, PHONE_TIMER, {PhoneTimer::dialStep});
}

// Digits after a pause may be a PIN for the far end of that call, so they must not be sent in another one. It may take
// a while until the server has put the appearance in use.
bool DialStrings::hasLeftCall() {
    const CallModel& model = callModel();
    const bool isInUse = model.currentCA == m_call && model.buttons[m_call].lamps.lastingState() == LampState::active;
    // The exchange returns the earlier value, so an appearance that has not been in use yet does
    // not count as left. Each call also updates the flag.
    return std::exchange(m_callWasInUse, m_callWasInUse || isInUse) && !isInUse;
}

void DialStrings::runNextStep() {
    if (m_steps.empty())
        return;
    if (hasLeftCall())
        return AbortStrDial();
    const DialStep step = m_steps.front();
    m_steps.pop_front();
    if (step.kind == DialStep::key) {
        // A key needs two messages, the press and then the release.
        for (const bool pressed : {true, false})
            sendToTask(TASK_PPARSE, DIAL_PAD_REQUEST, {static_cast<int>(DIAL_PAD.find(step.digits)), pressed, false});
    } else if (!sendBlock(step)) {
        return AbortStrDial();
    }
    AddDialString(step.digits);
    if (m_steps.empty())
        callModel().emergencyDialPending = std::max(callModel().emergencyDialPending - 1, 0);
    schedule();
}

// Without a user, only the emergency number may be dialled.
bool DialStrings::sendBlock(const DialStep& step) {
    const CallModel& model = callModel();
    if (!audioIsOffHook() || (model.nativeMode && model.emergencyDialPending == 0))
        return false;
    sendToTask(TASK_PPARSE, step.kind == DialStep::smartBlock ? DIAL_SMART_ENBLOC : DIAL_ENBLOC, step.digits);
    return true;
}

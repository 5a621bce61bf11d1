/*
 * Runs the task that turns messages into calls on the CTopLine of the view manager. The inbox
 * passes each message to handle(), which offers it to one group of handlers after another until
 * one recognises it. Texts and the volume can be shown for a limited time: their handlers record a
 * deadline, and hideExpired() removes what is due and tells the inbox when to call again. What is
 * displayed is kept in CTopLine; this code keeps only the deadlines.
 */
#include "manager/graphics/screen/topLineTask.h"

#include <algorithm>
#include <map>

#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/idleTimer.h"
#include "core/messages/to/topLine.h"
#include "manager/graphics/screen/topLine.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

constexpr int VOLUME_SECONDS = 3;
constexpr int MAX_SECONDS = 65535;
constexpr int MAX_MISSED_CALLS = 99;
constexpr size_t MAX_TEXT_LENGTH = 255, MAX_DATE_LENGTH = 15;

struct TextMessage {
    MessageKind<TopLineText> kind;
    CTopLine::Text text;
};
// Several kinds share a text, for example the three for DISPLAY_TEXT. The latest message then
// replaces both the text and its deadline, whichever kind set them.
constexpr TextMessage TEXT_MESSAGES[] = {
    {TOP_LINE_CALL_INFO, CTopLine::CALL_INFO},         //
    {TOP_LINE_DISPLAY, CTopLine::DISPLAY_TEXT},        //
    {TOP_LINE_BROWSER_TITLE, CTopLine::DISPLAY_TEXT},  //
    {TOP_LINE_PUSH, CTopLine::DISPLAY_TEXT},           //
    {TOP_LINE_EXTENSION, CTopLine::EXTENSION},         //
    {TOP_LINE_AGENT, CTopLine::EXTENSION},             //
    {TOP_LINE_PROGRESS, CTopLine::PROGRESS_TEXT},      //
    {TOP_LINE_RESTORE, CTopLine::RESTORE_TEXT},        //
    {TOP_LINE_SHORT_TEXT, CTopLine::SHORT_TEXT},
};

constexpr std::pair<MessageKind<int>, CTopLine::AudioPath> VOLUME_MESSAGES[] = {
    {TOP_LINE_HEADSET_VOLUME, CTopLine::HEADSET},
    {TOP_LINE_HANDSET_VOLUME, CTopLine::HANDSET},
    {TOP_LINE_SPEAKER_VOLUME, CTopLine::SPEAKER},
};

class TopLineMessages {
public:
    explicit TopLineMessages(CTopLine& line) : m_line(line) {}

    bool handle(const TaskMessage& message);  // returns false if the message is unknown
    Deadline hideExpired();                   // returns the deadline for the next call

private:
    // Texts use their enum value as the key, from 0 to TEXTS - 1, so TEXTS itself is free for the
    // volume.
    static constexpr int VOLUME = CTopLine::TEXTS;  // its key in m_deadlines, after those of the texts

    bool handleText(const TaskMessage& message);
    bool handleDate(const TaskMessage& message);
    bool handleVolume(const TaskMessage& message);
    bool handleSign(const TaskMessage& message);
    bool handleCommand(const TaskMessage& message);
    void show(const TextMessage& row, const TopLineText& message);
    void showOrdinaryLine();
    void hideAfter(int what, int seconds);  // never if `seconds` is 0

    CTopLine& m_line;
    std::map<int, Deadline> m_deadlines;  // when to hide a text or the volume
};

// Evaluation stops at the first handler that returns true; false from the last one reports the
// message as unknown.
bool TopLineMessages::handle(const TaskMessage& message) {
    return handleText(message) || handleDate(message) || handleVolume(message) || handleSign(message) ||
           handleCommand(message);
}

bool TopLineMessages::handleText(const TaskMessage& message) {
    for (const TextMessage& row : TEXT_MESSAGES)
        if (const auto text = message.get(row.kind)) {
            show(row, *text);
            return true;
        }
    return false;
}

void TopLineMessages::show(const TextMessage& row, const TopLineText& message) {
    m_line.setText(row.text, message.text.substr(0, MAX_TEXT_LENGTH).c_str());
    // Needed even for 0 seconds: it removes the deadline of the previous text, which would
    // otherwise hide the new one too early.
    hideAfter(row.text, message.seconds);
    // The kind is tested first, so takeWakeFlag() is not called for other kinds of message.
    if (row.kind == TOP_LINE_DISPLAY && takeWakeFlag())  // the user is reading a name from the directory
        sendToTask(TASK_IDLETIMER, PHONE_IN_USE);
    if (row.kind == TOP_LINE_PUSH) {
        // A push is shown as DISPLAY_TEXT, which the line does not draw while a remote line is in
        // its place.
        m_line.showRemoteLine(nullptr);
        if (message.alerts > 0)
            soundPushTones(message.alerts);
    }
}

bool TopLineMessages::handleDate(const TaskMessage& message) {
    const auto date = message.get(TOP_LINE_DATE);
    if (!date)
        return false;
    m_line.setText(CTopLine::DATE, date->text.substr(0, MAX_DATE_LENGTH).c_str());
    m_line.updateRingerSign();  // no message announces a change of the kind of alerting
    return true;
}

bool TopLineMessages::handleVolume(const TaskMessage& message) {
    for (const auto& [kind, path] : VOLUME_MESSAGES)
        if (const auto level = message.get(kind)) {
            m_line.showVolume(path, *level);
            // Each volume message starts the time afresh, so the volume stays visible while the
            // user keeps adjusting it.
            hideAfter(VOLUME, VOLUME_SECONDS);
            return true;
        }
    return false;
}

bool TopLineMessages::handleSign(const TaskMessage& message) {
    // Held across both calls of a pair, so that no other holder of the lock sees one sign changed
    // and the other not yet. setSign() takes the lock again inside, so the lock must allow
    // nesting.
    DisplayLock lock;
    if (const auto unnamed = message.get(TOP_LINE_UNNAMED)) {
        m_line.setSign(CTopLine::SIGN_UNNAMED, *unnamed);
    } else if (const auto routing = message.get(TOP_LINE_ROUTING)) {
        // Compares the value inside the optional. The two signs exclude each other, and any other
        // routing hides both.
        m_line.setSign(CTopLine::SIGN_FORWARDED, routing == CallRouting::sentElsewhere);
        m_line.setSign(CTopLine::SIGN_EXTENDED, routing == CallRouting::alsoOnAnotherPhone);
    } else if (const auto missed = message.get(TOP_LINE_MISSED_CALLS)) {
        // A count of 120 is shown as 99, and a negative one becomes 0, which hides the sign.
        m_line.setSign(CTopLine::SIGN_MISSED_CALLS, std::clamp(*missed, 0, MAX_MISSED_CALLS));
    } else if (const auto muted = message.get(TOP_LINE_MUTE)) {
        m_line.setSign(CTopLine::SIGN_MUTED, *muted);
    } else if (const auto quality = message.get(TOP_LINE_QUALITY)) {
        m_line.setSign(CTopLine::SIGN_GOOD_QUALITY, quality == LineQuality::better);
        m_line.setSign(CTopLine::SIGN_POOR_QUALITY, quality == LineQuality::worse);
    } else if (const auto capture = message.get(TOP_LINE_CAPTURE)) {
        m_line.setSign(CTopLine::SIGN_RECORDED, capture->recorded);
        m_line.setSign(CTopLine::SIGN_CONTROLLED, capture->remotelyControlled);
    } else {
        return false;
    }
    return true;
}

bool TopLineMessages::handleCommand(const TaskMessage& message) {
    if (message.is(TOP_LINE_RESET)) {
        showOrdinaryLine();
    } else if (message.is(TOP_LINE_REMOTE_APP)) {
        const std::optional<StatusLineRecord> record = remoteAppTopLine();
        // Without a record, the remote line is removed and the texts return.
        m_line.showRemoteLine(record ? &*record : nullptr);
    } else if (message.is(TOP_LINE_LOG_OFF)) {
        // Logging off goes further than a reset: it also clears the agent or extension, the timer,
        // the call state and the signs for missed, forwarded and extended calls. The date and the
        // other signs, such as mute, stay.
        showOrdinaryLine();
        m_line.setText(CTopLine::EXTENSION, nullptr);
        m_line.setTimerText(nullptr);
        m_line.setCallIndicator(0, true);
        for (const auto sign : {CTopLine::SIGN_MISSED_CALLS, CTopLine::SIGN_FORWARDED, CTopLine::SIGN_EXTENDED})
            m_line.setSign(sign, 0);
    } else {
        return false;
    }
    return true;
}

void TopLineMessages::showOrdinaryLine() {
    // The progress and restore texts are left alone, so work in the background remains visible
    // after a reset.
    m_line.showRemoteLine(nullptr);
    m_line.setText(CTopLine::DISPLAY_TEXT, nullptr);
    m_line.setText(CTopLine::CALL_INFO, nullptr);
}

void TopLineMessages::hideAfter(int what, int seconds) {
    // emplace() does not overwrite an existing key, so the old deadline must go first. This also
    // makes 0 seconds mean that the text stays.
    m_deadlines.erase(what);
    if (seconds > 0)
        m_deadlines.emplace(what, Deadline::in(std::chrono::seconds(std::min(seconds, MAX_SECONDS))));
}

Deadline TopLineMessages::hideExpired() {
    // Finds the earliest deadline still ahead: with the volume due in 1 second and a text in 5,
    // the result is the one in 1 second. If nothing is pending, it stays at never().
    Deadline next = Deadline::never();
    for (auto& [what, deadline] : m_deadlines) {
        if (!deadline.passed()) {
            next = earlier(next, deadline);
            continue;
        }
        // Marks the entry as done without erasing it, which would invalidate the iterator of this
        // loop. It is not hidden a second time, and hideAfter() replaces the entry when needed.
        deadline = Deadline::never();
        if (what == VOLUME)
            m_line.hideVolume();
        else
            m_line.setText(static_cast<CTopLine::Text>(what), nullptr);
    }
    return next;
}

}  // namespace

// Both callbacks refer to `messages`, which must therefore outlive serve(). The deadline returned
// by runTimers comes from hideExpired(), so messages and timers work on the same map.
int topLineTask() {
    TopLineMessages messages(*CViewManager::getInstance()->getTopLine());
    Inbox inbox(TASK_TOPLINE);
    return inbox.serve({.handle = [&](const TaskMessage& message) { return messages.handle(message); },
                        .runTimers = [&] { return messages.hideExpired(); },
                        .requiresInit = true});
}

#include "manager/graphics/screen/topLineTask.h"

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstring>

#include "core/messages.h"
#include "core/sendToTask.h"
#include "core/taskNumbers.h"
#include "manager/graphics/screen/topLine.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

constexpr int VOLUME_SECONDS = 3;
constexpr int MOST_SECONDS = 65535;
constexpr int MOST_MISSED_CALLS = 99;

struct TextMessage {
    int subType;
    CTopLine::Text text;
};
constexpr TextMessage TEXT_MESSAGES[] = {
    {stTLCALLINFO, CTopLine::CALL_INFO},         //
    {stTLDISPLAY, CTopLine::DISPLAY_TEXT},       //
    {stTLBROWSERTITLE, CTopLine::DISPLAY_TEXT},  //
    {stTLPUSH, CTopLine::DISPLAY_TEXT},          //
    {stTLEXTENSION, CTopLine::EXTENSION},        //
    {stTLAGENT, CTopLine::EXTENSION},            //
    {stTLPROGRESS, CTopLine::PROGRESS_TEXT},     //
    {stTLRESTORE, CTopLine::RESTORE_TEXT},       //
    {stTLSHORTTEXT, CTopLine::SHORT_TEXT},
};

struct Received {
    std::array<std::byte, sizeof(TopLineTextMsg)> bytes;
    size_t length = 0;

    // What the sender left out is as in a new message.
    template <typename Message>
    Message as() const {
        Message message;
        std::memcpy(static_cast<void*>(&message), bytes.data(), std::min(length, sizeof message));
        return message;
    }
    // A text from the network may lack its end.
    template <typename Message>
    Message withText() const {
        auto message = as<Message>();
        *std::rbegin(message.text) = 0;
        return message;
    }
};

// The tick at which something leaves the line. The task waits for its messages no longer than that.
class Deadline {
public:
    void setAfter(int seconds) {  // 0: never
        m_set = seconds > 0;
        m_tick = tickGet() + std::clamp(seconds, 0, MOST_SECONDS) * sysClkRateGet();
    }
    bool isSet() const { return m_set; }
    int ticksLeft() const { return std::max(0, static_cast<int32_t>(m_tick - tickGet())); }
    bool takeIfDue() {
        const bool due = m_set && ticksLeft() == 0;
        m_set &= !due;
        return due;
    }

private:
    bool m_set = false;
    uint32_t m_tick = 0;
};

class TopLineMessages {
public:
    explicit TopLineMessages(CTopLine& line) : m_line(line) {}

    bool take(const Received& received);  // false for one that it does not know
    void hideWhatIsDue();
    int ticksToWait() const;

private:
    static constexpr int VOLUME = CTopLine::TEXTS;  // among the deadlines, after those of the texts

    bool takeText(const TopLineTextMsg& message);
    bool takeVolume(const TopLineValueMsg& message);
    bool takeSign(const TopLineValueMsg& message);
    bool takeCommand(int subType);
    void showOrdinaryLine();

    CTopLine& m_line;
    std::array<Deadline, VOLUME + 1> m_deadlines;
};

bool TopLineMessages::take(const Received& received) {
    const auto header = received.as<TaskMsgHeader>();
    switch (header.nType) {
        case mtTOPLINE:
            return takeText(received.withText<TopLineTextMsg>()) || takeSign(received.as<TopLineValueMsg>()) ||
                   takeCommand(header.nSubType);
        case mtVOLUME:
            return takeVolume(received.as<TopLineValueMsg>());
        case mtDATETIME:
            m_line.setText(CTopLine::DATE, received.withText<TopLineDateMsg>().text);
            m_line.updateRingerSign();  // nobody tells of another alerting system
            return true;
        default:
            return false;
    }
}

bool TopLineMessages::takeText(const TopLineTextMsg& message) {
    const int subType = message.header.nSubType;
    const TextMessage* known = std::ranges::find(TEXT_MESSAGES, subType, &TextMessage::subType);
    if (known == std::end(TEXT_MESSAGES))
        return false;
    m_line.setText(known->text, message.text);
    m_deadlines[known->text].setAfter(message.seconds);
    if (subType == stTLDISPLAY && takeWakeFlag())  // the wake-up feature has rung: the phone is in use again
        sendToTask(TASK_IDLETIMER, mtIDLETIMER, stIDLERESTART);
    if (subType == stTLPUSH) {
        m_line.showRemoteLine(nullptr);
        if (message.alerts > 0)
            soundPushTones(message.alerts);
    }
    return true;
}

bool TopLineMessages::takeVolume(const TopLineValueMsg& message) {
    const int path = message.header.nSubType - stTLHEADSETVOLUME;
    if (path < CTopLine::HEADSET || path > CTopLine::SPEAKER)
        return false;
    m_line.showVolume(static_cast<CTopLine::AudioPath>(path), message.value);
    m_deadlines[VOLUME].setAfter(VOLUME_SECONDS);
    return true;
}

bool TopLineMessages::takeSign(const TopLineValueMsg& message) {
    constexpr int FEATURE_EXTENDED = 3;  // the others send calls elsewhere
    constexpr int QUALITY_BETTER = 1, QUALITY_WORSE = 3;
    constexpr int CAPTURE_RECORDED = 1, CAPTURE_CONTROLLED = 2;
    const int value = message.value;
    DisplayLock lock;
    switch (message.header.nSubType) {
        case stTLNATIVE:
            m_line.setSign(CTopLine::SIGN_UNNAMED, value);
            return true;
        case stTLFEATURE:
            m_line.setSign(CTopLine::SIGN_FORWARDED, value > 0 && value != FEATURE_EXTENDED);
            m_line.setSign(CTopLine::SIGN_EXTENDED, value == FEATURE_EXTENDED);
            return true;
        case stTLMISSEDCALLS:
            m_line.setSign(CTopLine::SIGN_MISSED_CALLS, std::clamp(message.count, 0, MOST_MISSED_CALLS));
            return true;
        case stTLMUTE:
            m_line.setSign(CTopLine::SIGN_MUTED, value);
            return true;
        case stTLQUALITY:
            m_line.setSign(CTopLine::SIGN_GOOD_QUALITY, value == QUALITY_BETTER);
            m_line.setSign(CTopLine::SIGN_POOR_QUALITY, value == QUALITY_WORSE);
            return true;
        case stTLCAPTURE:
            m_line.setSign(CTopLine::SIGN_RECORDED, value & CAPTURE_RECORDED);
            m_line.setSign(CTopLine::SIGN_CONTROLLED, value & CAPTURE_CONTROLLED);
            return true;
        default:
            return false;
    }
}

bool TopLineMessages::takeCommand(int subType) {
    switch (subType) {
        case stTLORDINARY:
            showOrdinaryLine();
            return true;
        case stTLREMOTEAPP: {
            const std::optional<StatusLineRecord> record = remoteAppTopLine();
            m_line.showRemoteLine(record ? &*record : nullptr);
            return true;
        }
        case stTLLOGOFF:
            showOrdinaryLine();
            m_line.setText(CTopLine::EXTENSION, nullptr);
            m_line.setTimerText(nullptr);
            m_line.setCallIndicator(0, true);
            for (const auto sign : {CTopLine::SIGN_MISSED_CALLS, CTopLine::SIGN_FORWARDED, CTopLine::SIGN_EXTENDED})
                m_line.setSign(sign, 0);
            return true;
        default:
            return false;
    }
}

void TopLineMessages::showOrdinaryLine() {
    m_line.showRemoteLine(nullptr);
    m_line.setText(CTopLine::DISPLAY_TEXT, nullptr);
    m_line.setText(CTopLine::CALL_INFO, nullptr);
}

void TopLineMessages::hideWhatIsDue() {
    for (int text = 0; text < CTopLine::TEXTS; ++text)
        if (m_deadlines[text].takeIfDue())
            m_line.setText(static_cast<CTopLine::Text>(text), nullptr);
    if (m_deadlines[VOLUME].takeIfDue())
        m_line.hideVolume();
}

int TopLineMessages::ticksToWait() const {
    int ticks = WAIT_FOREVER;
    for (const Deadline& deadline : m_deadlines)
        if (deadline.isSet() && (ticks == WAIT_FOREVER || deadline.ticksLeft() < ticks))
            ticks = std::max(1, deadline.ticksLeft());
    return ticks;
}

}  // namespace

int topLineTask() {
    const int queue = getTaskMsgQId(TASK_TOPLINE);
    TopLineMessages messages(*CViewManager::getInstance()->getTopLine());
    bool initialised = false;
    while (true) {
        messages.hideWhatIsDue();
        Received received;
        const int length = msgQReceive(queue, received.bytes.data(), received.bytes.size(), messages.ticksToWait());
        if (length < 0) {
            if (logMsgQReceiveFailure(queue) == 0)
                return 0;
            continue;
        }
        received.length = length;
        const auto header = received.as<TaskMsgHeader>();
        if (header.nType == mtSHUTDOWN)
            return 0;
        if (header.nType == mtSYSINIT) {
            initialised = true;
            answerSystemInit(header);
        } else if (header.nType == mtGREETING) {
            answerGreeting(header, queue);
        } else if (initialised && !messages.take(received)) {
            logUnexpectedMsg(header);
        }
    }
}

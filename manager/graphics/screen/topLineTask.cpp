#include "manager/graphics/screen/topLineTask.h"

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstring>

#include "core/messages.h"
#include "core/taskNumbers.h"
#include "core/timers/wdSafe.h"
#include "manager/graphics/screen/topLine.h"
#include "manager/graphics/screen/viewManager.h"

namespace {

constexpr int VOLUME_SECONDS = 3;

struct TextMessage {
    int subType;
    CTopLine::Text text;
};
constexpr TextMessage TEXT_MESSAGES[] = {
    {stTLCALLINFO, CTopLine::CALL_INFO},        {stTLDISPLAY, CTopLine::DISPLAY_TEXT},
    {stTLBROWSERTITLE, CTopLine::DISPLAY_TEXT}, {stTLPUSH, CTopLine::DISPLAY_TEXT},
    {stTLEXTENSION, CTopLine::EXTENSION},       {stTLAGENT, CTopLine::AGENT},
    {stTLPROGRESS, CTopLine::PROGRESS_TEXT},    {stTLRESTORE, CTopLine::RESTORE_TEXT},
    {stTLSHORTTEXT, CTopLine::SHORT_TEXT},
};

struct Received {
    alignas(TopLineTextMsg) std::byte bytes[sizeof(TopLineTextMsg)];
    size_t length = 0;

    // What the sender left out is as in a new message.
    template <typename Message>
    Message as() const {
        Message message;
        std::memcpy(static_cast<void*>(&message), bytes, std::min(length, sizeof message));
        return message;
    }
};

// What shows for a time only: some texts, and the volume.
constexpr int VOLUME = CTopLine::TEXTS;
constexpr int PASSING = VOLUME + 1;

class TopLineMessages {
public:
    explicit TopLineMessages(CTopLine& line) : m_line(line) {}
    ~TopLineMessages();

    void take(const Received& received);

private:
    struct Countdown {
        int timer = 0;
        int round = 0;  // tells a time-out that was still under way when the next text came
    };

    bool takeText(const Received& received);
    bool takeVolume(const TopLineValueMsg& message);
    bool takeValue(const TopLineValueMsg& message);
    void hideAfter(int seconds, int passing);
    void timeIsOver(int passing, int round);
    void clear(std::initializer_list<CTopLine::Text> texts);

    CTopLine& m_line;
    std::array<Countdown, PASSING> m_countdowns;
};

TopLineMessages::~TopLineMessages() {
    for (const Countdown& countdown : m_countdowns)
        if (countdown.timer > 0)
            wdDeleteSafe(countdown.timer);
}

void TopLineMessages::take(const Received& received) {
    const auto message = received.as<TopLineValueMsg>();
    const TaskMsgHeader& header = message.header;
    bool known = false;
    if (header.nType == mtTOPLINE) {
        known = takeText(received) || takeValue(message);
    } else if (header.nType == mtVOLUME) {
        known = takeVolume(message);
    } else if (header.nType == mtDATETIME) {
        auto date = received.as<TopLineDateMsg>();
        *std::rbegin(date.text) = 0;
        m_line.setText(CTopLine::DATE, date.text);
        known = true;
    } else if (header.nType == mtTIMENOTIFY && header.nSubType == stTLTEXTOVER) {
        timeIsOver(header.nArg0, header.nArg1);
        known = true;
    }
    if (!known)
        logUnexpectedMsg(header);
}

// The wake-up feature has rung: the phone is in use again.
void restartIdleTimer() {
    TaskMsgHeader message;
    msgInitHeader(&message, mtIDLETIMER, stIDLERESTART);
    const int queue = getTaskMsgQId(TASK_IDLETIMER);
    if (msgQSend(queue, &message, sizeof message, NO_WAIT, MSG_PRI_NORMAL) != 0)
        logMsgQSendFailure(message, queue);
}

bool TopLineMessages::takeText(const Received& received) {
    auto message = received.as<TopLineTextMsg>();
    *std::rbegin(message.text) = 0;
    for (const auto& [subType, text] : TEXT_MESSAGES) {
        if (subType != message.header.nSubType)
            continue;
        m_line.setText(text, message.text);
        hideAfter(message.seconds, text);
        if (subType == stTLDISPLAY && takeWakeFlag())
            restartIdleTimer();
        return true;
    }
    return false;
}

bool TopLineMessages::takeVolume(const TopLineValueMsg& message) {
    const int path = message.header.nSubType - stTLHEADSETVOLUME;
    if (path < CTopLine::HEADSET || path > CTopLine::SPEAKER)
        return false;
    m_line.showVolume(static_cast<CTopLine::AudioPath>(path), message.value);
    hideAfter(VOLUME_SECONDS, VOLUME);
    return true;
}

bool TopLineMessages::takeValue(const TopLineValueMsg& message) {
    constexpr int BETTER = 1, WORSE = 3;
    switch (message.header.nSubType) {
        case stTLNATIVE:
            m_line.setSign(CTopLine::SIGN_UNNAMED, message.value);
            return true;
        case stTLORDINARY:
            clear({CTopLine::DISPLAY_TEXT, CTopLine::CALL_INFO});
            return true;
        case stTLREMOTEAPP:
            m_line.setText(CTopLine::DISPLAY_TEXT, remoteAppTopLine().c_str());
            return true;
        case stTLLOGOFF:
            clear({CTopLine::DISPLAY_TEXT, CTopLine::CALL_INFO, CTopLine::AGENT, CTopLine::EXTENSION});
            m_line.setSign(CTopLine::SIGN_MISSED_CALLS, 0);
            return true;
        case stTLFEATURE:
            m_line.setSign(CTopLine::SIGN_FORWARDED, message.value);
            return true;
        case stTLMISSEDCALLS:
            m_line.setSign(CTopLine::SIGN_MISSED_CALLS, message.count);
            return true;
        case stTLMUTE:
            m_line.muteIndicator = message.value;
            m_line.repaint();
            return true;
        case stTLQUALITY:
            m_line.setSign(CTopLine::SIGN_QUALITY, message.value == BETTER  ? CTopLine::GOOD
                                                   : message.value == WORSE ? CTopLine::POOR
                                                                            : CTopLine::ORDINARY);
            return true;
        case stTLCAPTURE:
            m_line.setSign(CTopLine::SIGN_RECORDED, message.value & 1);
            m_line.setSign(CTopLine::SIGN_CONTROLLED, message.value & 2);
            return true;
        default:
            return false;
    }
}

void TopLineMessages::clear(std::initializer_list<CTopLine::Text> texts) {
    for (const CTopLine::Text text : texts)
        m_line.setText(text, nullptr);
}

// --- Time-outs: the timer thread sends them to this task, with the round they belong to ---

constexpr int ROUND_FACTOR = 256;

void sendTimeOut(intptr_t passingAndRound) {
    TaskMsgHeader message;
    const int argument = static_cast<int>(passingAndRound);
    msgInitHeader(&message, mtTIMENOTIFY, stTLTEXTOVER, argument % ROUND_FACTOR, argument / ROUND_FACTOR);
    msgQSend(getTaskMsgQId(TASK_TOPLINE), &message, sizeof message, NO_WAIT, MSG_PRI_NORMAL);
}

// 0 seconds: until it is replaced.
void TopLineMessages::hideAfter(int seconds, int passing) {
    Countdown& countdown = m_countdowns[passing];
    countdown.round = (countdown.round + 1) % ROUND_FACTOR;
    if (countdown.timer > 0)
        wdCancelSafe(countdown.timer);
    if (seconds <= 0)
        return;
    if (countdown.timer <= 0)
        countdown.timer = wdCreateSafe();
    wdStartSafe(countdown.timer, seconds * sysClkRateGet(), sendTimeOut, countdown.round * ROUND_FACTOR + passing);
}

void TopLineMessages::timeIsOver(int passing, int round) {
    if (passing < 0 || passing >= PASSING || m_countdowns[passing].round != round)
        return;
    if (passing == VOLUME)
        m_line.hideVolume();
    else
        m_line.setText(static_cast<CTopLine::Text>(passing), nullptr);
}

}  // namespace

int topLineTask() {
    const int queue = getTaskMsgQId(TASK_TOPLINE);
    TopLineMessages messages(*CViewManager::getInstance()->getTopLine());
    bool initialised = false;
    while (true) {
        Received received;
        const int length = msgQReceive(queue, received.bytes, sizeof received.bytes, WAIT_FOREVER);
        if (length < 0) {
            logMsgQReceiveFailure(queue);
            return 0;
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
        } else if (initialised) {
            messages.take(received);
        }
    }
}

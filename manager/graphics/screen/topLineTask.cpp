#include "manager/graphics/screen/topLineTask.h"

#include <algorithm>
#include <map>

#include "core/messages/inbox.h"
#include "core/messages/sendToTask.h"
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

// A text from the network may lack its end.
template <typename Message>
Message withText(const TaskMessage& received) {
    auto message = received.as<Message>();
    *std::rbegin(message.text) = 0;
    return message;
}

class TopLineMessages {
public:
    explicit TopLineMessages(CTopLine& line) : m_line(line) {}

    bool take(const TaskMessage& received);  // false for one that it does not know
    Deadline hideWhatIsDue();                // answers when the next thing is

private:
    static constexpr int VOLUME = CTopLine::TEXTS;  // among the deadlines, after those of the texts

    bool takeText(const TopLineTextMsg& message);
    bool takeVolume(const TopLineValueMsg& message);
    bool takeSign(const TopLineValueMsg& message);
    bool takeCommand(int subType);
    void showOrdinaryLine();
    void hideAfter(int what, int seconds);  // 0: never

    CTopLine& m_line;
    std::map<int, Deadline> m_deadlines;  // when a text, or the volume, leaves the line
};

bool TopLineMessages::take(const TaskMessage& received) {
    const auto header = received.header();
    switch (header.nType) {
        case mtTOPLINE:
            return takeText(withText<TopLineTextMsg>(received)) || takeSign(received.as<TopLineValueMsg>()) ||
                   takeCommand(header.nSubType);
        case mtVOLUME:
            return takeVolume(received.as<TopLineValueMsg>());
        case mtDATETIME:
            m_line.setText(CTopLine::DATE, withText<TopLineDateMsg>(received).text);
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
    hideAfter(known->text, message.seconds);
    if (subType == stTLDISPLAY && takeWakeFlag())  // the wake-up feature has rung: the phone is in use again
        sendToTask(TASK_IDLETIMER, mtIDLETIMER, stRESTART);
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
    hideAfter(VOLUME, VOLUME_SECONDS);
    return true;
}

bool TopLineMessages::takeSign(const TopLineValueMsg& message) {
    constexpr int FEATURE_EXTENDED = 3;  // the others send calls elsewhere
    constexpr int QUALITY_BETTER = 1, QUALITY_WORSE = 3;
    constexpr int CAPTURE_RECORDED = 1, CAPTURE_CONTROLLED = 2;
    const int value = message.value;
    DisplayLock lock;
    switch (message.header.nSubType) {
        case stUNNAMED:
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

void TopLineMessages::hideAfter(int what, int seconds) {
    m_deadlines.erase(what);
    if (seconds > 0)
        m_deadlines.emplace(what, Deadline::in(std::chrono::seconds(std::min(seconds, MOST_SECONDS))));
}

Deadline TopLineMessages::hideWhatIsDue() {
    Deadline next = Deadline::never();
    for (auto& [what, deadline] : m_deadlines) {
        if (!deadline.passed()) {
            next = earlier(next, deadline);
            continue;
        }
        deadline = Deadline::never();
        if (what == VOLUME)
            m_line.hideVolume();
        else
            m_line.setText(static_cast<CTopLine::Text>(what), nullptr);
    }
    return next;
}

}  // namespace

int topLineTask() {
    TopLineMessages messages(*CViewManager::getInstance()->getTopLine());
    Inbox inbox(TASK_TOPLINE);
    return inbox.serve({.take = [&](const TaskMessage& message) { return messages.take(message); },
                        .doWhatIsDue = [&] { return messages.hideWhatIsDue(); },
                        .deafUntilInitialised = true});
}

#include "application/uimgr/services/status/statusAppTask.h"

#include <algorithm>
#include <cstddef>
#include <cstring>

#include "application/uimgr/services/status/CStatusApp.h"
#include "core/taskNumbers.h"
#include "platform/taskLib.h"

namespace {

struct Received {
    alignas(FocusSetMsg) std::byte bytes[std::max(sizeof(KeyMsg), sizeof(FocusSetMsg))];

    template <typename Message>
    Message as() const {
        static_assert(sizeof(Message) <= sizeof bytes);
        Message message;
        std::memcpy(static_cast<void*>(&message), bytes, sizeof message);
        return message;
    }
};

int ticksToWait(const CStatusApp& service) {
    const auto next = service.nextUpdate();
    if (!next)
        return WAIT_FOREVER;
    const std::chrono::duration<double> left = *next - CStatusApp::Clock::now();
    return std::max(0, static_cast<int>(left.count() * sysClkRateGet())) + 1;
}

bool take(CStatusApp& service, const Received& received) {
    const auto header = received.as<TaskMsgHeader>();
    switch (header.nType) {
        case mtSTATUSAPP:
            if (header.nSubType == stSTATUSSHOW)
                service.display(received.as<StatusAppMsg>());
            else
                service.remove(received.as<StatusAppMsg>());
            return true;
        case mtFOCUS:
            if (header.nSubType == stSETFOCUS)
                service.takeFocus(received.as<FocusSetMsg>());
            return header.nSubType == stSETFOCUS;
        case mtBUTTON:
        case mtTOUCH:
            if (header.nSubType == stPRESS || header.nSubType == stSTROKE)
                service.takeKey(received.as<KeyMsg>().keyCode);
            return true;
        case mtLANGUAGE:
            service.changeLanguage();
            return true;
        default:
            return false;
    }
}

}  // namespace

int statusAppTask() {
    const int queue = getTaskMsgQId(TASK_STATUSAPP);
    CStatusApp service;
    while (true) {
        Received received{};
        if (msgQReceive(queue, received.bytes, sizeof received.bytes, ticksToWait(service)) < 0) {
            if (logMsgQReceiveFailure(queue) != 1)
                return 0;
            service.update();
            continue;
        }
        const auto header = received.as<TaskMsgHeader>();
        if (header.nType == mtSHUTDOWN)
            return 0;
        if (header.nType == mtSYSINIT)
            answerSystemInit(header);
        else if (header.nType == mtGREETING)
            answerGreeting(header, queue);
        else if (!take(service, received))
            logUnexpectedMsg(header);
    }
}

#include "application/uimgr/services/pushQuestion.h"

#include "core/messages/sendToTask.h"

namespace {

std::optional<PushAdmission> ask(MessageKind<PushStateRequest> question, PushType pushType, bool barge) {
    constexpr auto TIMEOUT = 3s;
    const int answers = msgQCreate(1);
    std::optional<PushAdmission> admission;
    if (sendToTask(TASK_UIMGR, question, {.answerQueue = answers, .pushType = pushType, .barge = barge}))
        if (const auto message = TaskMessage::receive(answers, TIMEOUT))
            if (const auto answer = message->get(PUSH_ANSWER))
                admission = answer->admission;
    msgQDelete(answers);
    return admission;
}

}  // namespace

std::optional<PushAdmission> websPushStateHandler(PushType pushType, bool barge) {
    return ask(PUSH_ASKS, pushType, barge);
}

std::optional<PushAdmission> WBPushStateHandler(PushType pushType, bool barge) {
    return ask(PUSHED_CONTENT_ASKS, pushType, barge);
}

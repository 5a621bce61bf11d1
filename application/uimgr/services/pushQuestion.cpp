#include "application/uimgr/services/pushQuestion.h"

#include "core/messages/sendToTask.h"

namespace {

std::optional<PushAdmission> requestAdmission(MessageKind<PushStateRequest> kind, PushType pushType, bool barge) {
    constexpr auto TIMEOUT = 3s;
    const int replyQueue = msgQCreate(1);
    std::optional<PushAdmission> admission;
    if (sendToTask(TASK_UIMGR, kind, {.answerQueue = replyQueue, .pushType = pushType, .barge = barge}))
        if (const auto message = TaskMessage::receive(replyQueue, TIMEOUT))
            if (const auto reply = message->get(PUSH_ANSWER))
                admission = reply->admission;
    msgQDelete(replyQueue);
    return admission;
}

}  // namespace

std::optional<PushAdmission> websPushStateHandler(PushType pushType, bool barge) {
    return requestAdmission(PUSH_ADMISSION_REQUEST, pushType, barge);
}

std::optional<PushAdmission> WBPushStateHandler(PushType pushType, bool barge) {
    return requestAdmission(PUSHED_CONTENT_ADMISSION_REQUEST, pushType, barge);
}

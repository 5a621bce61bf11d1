#include "application/53xx/push/pushDelivery.h"

#include "application/53xx/push/contentFetch.h"
#include "application/53xx/push/subscribeTask.h"
#include "application/53xx/push/trustedServers.h"
#include "application/browser/pushedPage.h"
#include "application/uimgr/services/pushQuestion.h"
#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/idleTimer.h"
#include "core/messages/to/topLine.h"
#include "core/net/url.h"
#include "manager/audio/audio/push/audioPush.h"

namespace {

void showPage(PushPort& port, const PushRequest& push) {
    port.runIfOpen([&] {
        sendToTask(TASK_WBMONITOR, SHOW_PAGE,
                   {.url = push.href,
                    .postFields = encodeFields(push.postFields),
                    .isPosted = push.usesPost,
                    .isRedirectAllowed = WebPushSecurityHandler,
                    .isBarge = push.isBarge,
                    .alertTones = push.alertTones,
                    .resultQueue = getTaskMsgQId(TASK_WBPUSH)});
        sendToTask(TASK_IDLETIMER, PHONE_IN_USE);
    });
}

// Asks the UI manager again, since the phone may have become busy since the push was accepted.
void showText(PushPort& port, const PushRequest& push, const TopLineContent& content) {
    const std::optional<PushAdmission> admission = WBPushStateHandler(push.type, push.isBarge);
    if (admission != PushAdmission::granted && admission != PushAdmission::deferred)
        return;
    port.runIfOpen([&] {
        sendToTask(TASK_TOPLINE, TOP_LINE_PUSH, {.text = content.text, .alerts = push.alertTones});
        sendToTask(TASK_IDLETIMER, PHONE_IN_USE);
    });
}

bool matchesPushType(PushType type, const AudioContent& content) {
    return type == PushType::receive ? !content.transmits : type != PushType::transmit || content.transmits;
}

void play(PushPort& port, const PushRequest& push, const AudioContent& content, const std::string& localPort) {
    if (!matchesPushType(push.type, content))
        return logWarning("A pushed announcement goes the other way than its push says");
    const PushType direction = content.transmits ? PushType::transmit : PushType::receive;
    if (WBPushStateHandler(direction, push.isBarge) != PushAdmission::granted)
        return;
    const PushParams stream{.multicastGroup = push.multicastGroup,
                            .remoteAddr = content.remoteAddress,
                            .remotePort = content.remotePort,
                            .localPort = localPort,
                            .mode = content.transmits ? "SEND" : "RECEIVE",
                            .codec = content.codec,
                            .codecSize = content.packetSize,
                            .alertTimes = std::to_string(push.alertTones),
                            .timerValue = content.timer,
                            .isBarge = push.isBarge ? "1" : "0",
                            .prompt = content.prompt};
    port.runIfOpen([&] {
        sendToTask(TASK_AUDIO, content.stops ? TaskMessage(STOP_AUDIO_PUSH) : TaskMessage(START_AUDIO_PUSH, stream));
        sendToTask(TASK_IDLETIMER, PHONE_IN_USE);
    });
}

// Returns std::nullopt if the content is not available or not valid, which is logged, or if the user has logged off.
std::optional<PushContent> fetch(PushPort& port, const PushRequest& push, const PostFields& fields) {
    if (!port.isOpen())
        return std::nullopt;
    const FetchedContent fetched = fetchContent(port.httpClient, push.href, fields, push.usesPost);
    if (!port.isOpen())
        return std::nullopt;
    const std::string server = urlWithoutCredentials(push.href);
    const bool isSuccess = fetched.status >= 200 && fetched.status < 300;
    const std::optional<PushContent> content = isSuccess ? readPushContent(fetched.document) : std::nullopt;
    if (!isSuccess)
        logWarning("The content of a push cannot be had from %s (%d)", server.c_str(), fetched.status);
    else if (!content)
        logWarning("The content of a push is not valid: %s", server.c_str());
    return content;
}

}  // namespace

void PushDelivery::websSendMessage(PushPort& port, const PushRequest& push) {
    if (push.type == PushType::display)
        return showPage(port, push);
    const bool isSound = push.type != PushType::topLine && push.type != PushType::subscribe;
    PostFields fields = push.postFields;
    std::string rtpPort;
    if (isSound) {
        rtpPort = std::to_string(push.type == PushType::multicast ? push.rtpPort : getPushUdpPort());
        fields.emplace(fields.begin(), "rtpLPort", rtpPort);
    }
    const std::optional<PushContent> content = fetch(port, push, fields);
    if (!content)
        return;
    const auto* text = std::get_if<TopLineContent>(&*content);
    const auto* sound = std::get_if<AudioContent>(&*content);
    const auto* subscription = std::get_if<SubscribeContent>(&*content);
    if (text && push.type == PushType::topLine)
        showText(port, push, *text);
    else if (sound && isSound)
        play(port, push, *sound, rtpPort);
    else if (subscription && push.type == PushType::subscribe)
        subscribeAgain(port, *subscription);
    else
        logWarning("The content of a push is of another kind than the push");
}

void PushDelivery::subscribeAgain(PushPort& port, const SubscribeContent& content) {
    m_rejectSubscribeUntil = 60s;
    port.runIfOpen([&] { sendToTask(TASK_SUBSCRIBE, SUBSCRIBE_AGAIN, content.server); });
}

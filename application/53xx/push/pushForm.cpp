#include "application/53xx/push/pushForm.h"

#include <algorithm>

#include "application/53xx/push/trustedServers.h"
#include "manager/audio/audio/push/audioPush.h"

namespace {

constexpr PushResponse FORBIDDEN{PushHttpStatus::forbidden};

bool isAudio(PushType type) {
    return type == PushType::audio || type == PushType::receive || type == PushType::transmit;
}

PushStatusCode statusOf(const PushRequest& push, const PushConditions& conditions) {
    if (push.type == PushType::subscribe)
        return conditions.subscribedRecently ? SUBSCRIBED_RECENTLY : PUSH_ACCEPTED;
    const std::optional<PushAdmission> admission = conditions.admission(push.type, push.isBarge);
    if (!admission)
        return PUSH_ABORTED;
    if (admission == PushAdmission::disabled)
        return PUSHES_DISABLED;
    if (admission == PushAdmission::granted)  // multicast audio also needs its UDP port
        return push.type == PushType::multicast && !tryBindRtpLPort(push.rtpPort) ? RTP_PORT_TAKEN : PUSH_ACCEPTED;
    if (admission == PushAdmission::deferred && push.type == PushType::display)
        return DISPLAY_PUSH_DEFERRED;
    return isAudio(push.type) ? AUDIO_PUSH_REJECTED : PUSH_REJECTED;
}

PushDecision evaluate(const std::string& document, const PushConditions& conditions) {
    PushRequest push;
    if (const std::optional<PushStatusCode> error = WBXMLParse(document, push))
        return {{PushHttpStatus::ok, *error}};
    if (!WebPushSecurityHandler(push.href))
        return {{PushHttpStatus::forbidden, CONTENT_NOT_TRUSTED}};
    const PushStatusCode status = statusOf(push, conditions);
    const bool isAccepted = status == PUSH_ACCEPTED || status == DISPLAY_PUSH_DEFERRED;
    return {{PushHttpStatus::ok, status}, isAccepted ? std::optional(push) : std::nullopt};
}

}  // namespace

PushDecision websPushFormHandler(const PushPost& post, const PushConditions& conditions) {
    const std::string& path = post.path;
    if (path.empty() || path == "/")
        return {{PushHttpStatus::moved}};
    if (!path.starts_with("/forms") || (path.starts_with("/forms/push/") && path != "/forms/push/"))
        return {FORBIDDEN};
    if (path != "/forms/push" && path != "/forms/push/")
        return {{PushHttpStatus::forbidden, NO_SUCH_PUSH_SERVICE}};
    const std::optional<std::string> document = formField(post.form, "XMLData");
    if (!document)
        return {{PushHttpStatus::ok, PUSH_INVALID}};
    return document->empty() ? PushDecision{FORBIDDEN} : evaluate(*document, conditions);
}

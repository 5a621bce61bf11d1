#include "manager/ras/transport/rasTrace.h"

#include <string>

#include "core/log/moduleLogger.h"
#include "core/log/undecodableTrace.h"

namespace {

template <class Content>
std::string describe(const Content& content) {
    std::string text;
    if constexpr (requires { content.requestSeqNum; })
        text += " " + std::to_string(content.requestSeqNum);
    if constexpr (requires { content.keepAlive; })
        text += content.keepAlive == true ? " keep-alive" : "";
    if constexpr (requires { content.rejectReason; })
        text += " reason " + std::to_string(static_cast<int>(content.rejectReason));
    return text;
}

}  // namespace

void trace(Sender sender, const h225::RasMessage& message) {
    constexpr const char* NAMES[] = {"unknown", "GRQ", "GCF", "GRJ", "RRQ", "RCF", "RRJ", "URQ",
                                     "UCF",     "URJ", "ARQ", "ACF", "ARJ", "NSM", "RIP"};
    static_assert(std::size(NAMES) == std::variant_size_v<h225::RasMessage::Variant>);
    const std::string content = std::visit([](const auto& any) { return describe(any); }, message);
    LMM_Log(LMM_RAS_ID, LMM_PRIO_WIRE, "%s: %s%s", sender == Sender::PHONE ? "phone" : "server", NAMES[message.index()],
            content.c_str());
}

void traceUndecodable(const char* protocol, OctetView message) {
    traceUndecodable(LMM_RAS_ID, "server", protocol, message);
}

#include "manager/ras/transport/rasTrace.h"

#include <algorithm>
#include <string>

#include "core/log/moduleLogger.h"
#include "platform/octets/hexDigits.h"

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

void trace(Speaker speaker, const h225::RasMessage& message) {
    constexpr const char* NAMES[] = {"unknown", "GRQ", "GCF", "GRJ", "RRQ", "RCF", "RRJ", "URQ",
                                     "UCF",     "URJ", "ARQ", "ACF", "ARJ", "NSM", "RIP"};
    static_assert(std::size(NAMES) == std::variant_size_v<h225::RasMessage::Variant>);
    const std::string content = std::visit([](const auto& any) { return describe(any); }, message);
    LMM_Log(LMM_RAS_ID, LMM_PRIO_WIRE, "%s: %s%s", speaker == Speaker::PHONE ? "phone" : "server",
            NAMES[message.index()], content.c_str());
}

void traceUnreadable(const char* protocol, OctetView message) {
    constexpr size_t OCTETS_PER_LINE = 450;  // LMM_Log truncates longer lines
    for (size_t at = 0; at < message.size(); at += OCTETS_PER_LINE) {
        const OctetView part = message.subspan(at, std::min(OCTETS_PER_LINE, message.size() - at));
        LMM_Log(LMM_RAS_ID, LMM_PRIO_WIRE, "server: unreadable %s at %zu: %s", protocol, at, hexDigits(part).c_str());
    }
}

#include "core/log/undecodableTrace.h"

#include <algorithm>

#include "platform/octets/hexDigits.h"

void traceUndecodable(LMM_ModuleId module, const char* sender, const char* protocol, OctetView message) {
    constexpr size_t OCTETS_PER_LINE = 450;  // LMM_Log truncates longer lines
    for (size_t at = 0; at < message.size(); at += OCTETS_PER_LINE) {
        const OctetView part = message.subspan(at, std::min(OCTETS_PER_LINE, message.size() - at));
        LMM_Log(module, LMM_PRIO_WIRE, "%s: unreadable %s at %zu: %s", sender, protocol, at, hexDigits(part).c_str());
    }
}

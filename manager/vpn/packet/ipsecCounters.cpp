#include "manager/vpn/packet/ipsecCounters.h"

namespace {

std::array<std::atomic<uint32_t>, static_cast<size_t>(IpsecCounter::count)> counters{};

constexpr bool isReceiveError(IpsecCounter counter) {
    return counter >= IpsecCounter::unknownSpi && counter <= IpsecCounter::badAh;
}

}  // namespace

uint32_t IpsecStats::receiveErrors() const {
    uint32_t sum = 0;
    for (size_t index = 0; index < m_values.size(); index++)
        if (isReceiveError(static_cast<IpsecCounter>(index)))
            sum += m_values[index];
    return sum;
}

IpsecStats IpsecStats::since(const IpsecStats& earlier) const {
    IpsecStats difference;
    for (size_t index = 0; index < m_values.size(); index++)
        difference.m_values[index] = m_values[index] - earlier.m_values[index];
    return difference;
}

void countIpsec(IpsecCounter counter, uint32_t packets) {
    counters[static_cast<size_t>(counter)] += packets;
}

IpsecStats ipsec_get_stats() {
    IpsecStats stats;
    for (size_t index = 0; index < counters.size(); index++)
        stats[static_cast<IpsecCounter>(index)] = counters[index];
    return stats;
}

std::string ipsec_format_stats(const IpsecStats& stats, std::string_view prefix) {
    std::string text(prefix);
    const auto add = [&](const char* name, uint32_t packets) { text += name + std::to_string(packets) + ","; };
    const auto addError = [&](const char* name, uint32_t packets) {
        if (packets != 0)
            add(name, packets);
    };
    add("sent:", stats[IpsecCounter::sent]);
    addError("s_errSA:", stats[IpsecCounter::noSa]);
    addError("s_errLen:", stats[IpsecCounter::tooLong]);
    addError("r_errReplay:", stats[IpsecCounter::replayed]);
    addError("r_errOld:", stats[IpsecCounter::tooOld]);
    addError("r_errAuth:", stats[IpsecCounter::wrongHash]);
    addError("r_errComp:", stats[IpsecCounter::badCompression]);
    addError("r_err:", stats.receiveErrors());
    addError("r_drops:", stats[IpsecCounter::probablyLost]);
    return text + "rcvd:" + std::to_string(stats[IpsecCounter::received]);
}

// How many packets the tunnel has carried, and why it has dropped others.
#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <string>
#include <string_view>

enum class IpsecCounter {
    sent,
    sentCompressed,
    noSa,     // to send with
    tooLong,  // to be sent
    received,
    receivedCompressed,
    unknownSpi,
    shortEsp,
    badHeader,
    replayed,
    tooOld,
    wrongHash,
    badLength,  // of the ciphertext
    badTrailer,
    badCompressionHeader,
    wrongCpi,
    badCompression,
    badInnerHeader,
    badAh,
    probablyLost,  // gaps in the gateway's sequence numbers
    count
};

class IpsecStats {
public:
    uint32_t operator[](IpsecCounter counter) const { return m_values[static_cast<size_t>(counter)]; }
    uint32_t& operator[](IpsecCounter counter) { return m_values[static_cast<size_t>(counter)]; }
    uint32_t receiveErrors() const;
    IpsecStats since(const IpsecStats& earlier) const;

private:
    std::array<uint32_t, static_cast<size_t>(IpsecCounter::count)> m_values{};
};

void countIpsec(IpsecCounter counter, uint32_t packets = 1);  // from any task
IpsecStats ipsec_get_stats();

// "PREFIXsent:5,rcvd:7", with the errors that there were between them.
std::string ipsec_format_stats(const IpsecStats& stats, std::string_view prefix = {});

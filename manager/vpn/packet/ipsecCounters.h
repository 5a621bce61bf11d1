// Counts the packets that the tunnel has carried, and those that it has dropped, by reason.
#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <string>
#include <string_view>

enum class IpsecCounter {
    sent,  // compressed or not
    sentCompressed,
    noSa,      // not sent: there was no SA, or OpenSSL has failed
    tooLong,   // not sent: too long when encrypted
    received,  // and accepted, compressed or not
    receivedCompressed,

    // --- Received and dropped ---
    unknownSpi,            // the phone has no SA with this SPI
    shortEsp,              // ends within its ESP header
    badHeader,             // is no packet of IPsec, or has no ESP although the SA uses it
    replayed,              // has arrived before
    tooOld,                // came too late to tell whether it has arrived before
    wrongHash,             // not from the gateway, or damaged
    badLength,             // the ciphertext has an incomplete block
    badTrailer,            // its padding is wrong when decrypted
    badCompressionHeader,  // ends within its IPCOMP header
    wrongCpi,              // compressed by another algorithm than agreed on
    badCompression,        // its content is no valid LZS
    badInnerHeader,        // its content is no IPv4 packet
    badAh,                 // its AH is missing, or has an unexpected form

    probablyLost,  // missing in the gateway's sequence numbers. A packet that comes late still counts here
    count          // the number of counters
};

class IpsecStats {
public:
    uint32_t operator[](IpsecCounter counter) const { return m_values[static_cast<size_t>(counter)]; }
    uint32_t& operator[](IpsecCounter counter) { return m_values[static_cast<size_t>(counter)]; }
    uint32_t receiveErrors() const;                     // the packets received and dropped, for all reasons together
    IpsecStats since(const IpsecStats& earlier) const;  // what has been added since then

private:
    std::array<uint32_t, static_cast<size_t>(IpsecCounter::count)> m_values{};
};

void countIpsec(IpsecCounter counter, uint32_t packets = 1);  // any task may call it
IpsecStats ipsec_get_stats();                                 // since the phone's start

// For example "PREFIXsent:5,rcvd:7". If packets were dropped or lost, their numbers stand between the two:
// "PREFIXsent:5,r_errOld:2,r_err:3,rcvd:7". Here "r_err" is receiveErrors(), which includes the two of "r_errOld".
std::string ipsec_format_stats(const IpsecStats& stats, std::string_view prefix = {});

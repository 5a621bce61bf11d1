// Counts the packets that the tunnel has carried, and the dropped ones by reason.
#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <string>
#include <string_view>

enum class IpsecCounter {
    sent,  // compressed or not
    sentCompressed,
    noSa,      // not sent: there was no SA, or OpenSSL failed
    tooLong,   // not sent: too long when encrypted
    received,  // and accepted, compressed or not
    receivedCompressed,

    // --- Received and dropped ---
    unknownSpi,            // the phone has no SA with this SPI
    shortEsp,              // ends within its ESP header
    badHeader,             // not an IPsec packet, or without ESP although the SA uses it
    replayed,              // has arrived before
    tooOld,                // arrived too late to tell whether it is a duplicate
    wrongHash,             // not from the gateway, or corrupted
    badLength,             // the ciphertext has an incomplete block
    badTrailer,            // its padding is wrong when decrypted
    badCompressionHeader,  // ends within its IPCOMP header
    wrongCpi,              // not compressed with the agreed algorithm
    badCompression,        // its content is not valid LZS
    badInnerHeader,        // its content is not an IPv4 packet
    badAh,                 // its AH is missing, or has an unexpected form

    probablyLost,  // missing in the gateway's sequence numbers; includes packets that arrive late
    count          // the number of counters
};

class IpsecStats {
public:
    uint32_t operator[](IpsecCounter counter) const { return m_values[static_cast<size_t>(counter)]; }
    uint32_t& operator[](IpsecCounter counter) { return m_values[static_cast<size_t>(counter)]; }
    uint32_t receiveErrors() const;                     // all packets received and dropped
    IpsecStats since(const IpsecStats& earlier) const;  // the difference to `earlier`

private:
    std::array<uint32_t, static_cast<size_t>(IpsecCounter::count)> m_values{};
};

void countIpsec(IpsecCounter counter, uint32_t packets = 1);  // thread-safe
IpsecStats ipsec_get_stats();                                 // since the phone's start

// Returns a text like "PREFIXsent:5,rcvd:7". If packets were dropped or lost, their numbers are between the two:
// "PREFIXsent:5,r_errOld:2,r_err:3,rcvd:7". Here "r_err" is receiveErrors(), which includes the two of "r_errOld".
std::string ipsec_format_stats(const IpsecStats& stats, std::string_view prefix = {});

// TPKT (RFC 1006): the framing of messages on the signalling connection.
//
// A connection over TLS also carries RAS messages. There the header has a fifth octet, the kind of the message.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

enum class TpktFormat { Plain, WithKind };  // without TLS; with TLS
enum class TpktKind : std::uint8_t { Ras = 1, Q931 = 2 };

struct TpktFrame {
    TpktKind kind = TpktKind::Q931;
    std::vector<std::uint8_t> message;  // empty only if the peer violates the protocol
};

// Adds the TPKT header to a message, and returns the frame. It must not exceed 65535 octets. `kind` is ignored without
// TLS.
std::vector<std::uint8_t> buildTpktFrame(TpktFormat format, TpktKind kind, std::span<const std::uint8_t> message);

// Reassembles frames from the received octets, which may arrive in pieces of any size.
class TpktReader {
public:
    static constexpr std::size_t MAX_MESSAGE_LENGTH = 4096;  // the reader fails for longer messages

    explicit TpktReader(TpktFormat format) : m_format(format) {}

    void add(std::span<const std::uint8_t> octets);
    std::optional<TpktFrame> next();  // std::nullopt if no frame is complete yet, or the reader has failed

    // Check this when next() has returned std::nullopt. Returns true after a header with an invalid version, length or
    // kind. Nothing after it can be read, so close the connection.
    bool failed() const { return m_failed; }

private:
    const TpktFormat m_format;
    std::vector<std::uint8_t> m_octets;
    bool m_failed = false;
};

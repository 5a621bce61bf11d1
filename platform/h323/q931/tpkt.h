// TPKT: the frames in which messages are sent over the signalling connection.
//
// If the connection uses TLS, it also carries registration messages (RAS). A fifth octet of the header then tells which
// kind of message follows.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

enum class TpktFormat { Plain, WithKind };  // without TLS; with TLS
enum class TpktKind : std::uint8_t { Ras = 1, Q931 = 2 };

struct TpktFrame {
    TpktKind kind = TpktKind::Q931;
    std::vector<std::uint8_t> message;  // an empty one is an error of the sender
};

// Puts a message into a frame, which must not become longer than 65535 octets. Without TLS, `kind` changes nothing.
std::vector<std::uint8_t> buildTpktFrame(TpktFormat format, TpktKind kind, std::span<const std::uint8_t> message);

// Puts frames together from the octets that arrive, which may come in any pieces.
class TpktReader {
public:
    static constexpr std::size_t MAX_MESSAGE_LENGTH = 4096;  // the reader fails at a longer one

    explicit TpktReader(TpktFormat format) : m_format(format) {}

    void add(std::span<const std::uint8_t> octets);
    std::optional<TpktFrame> next();  // none: no frame is complete yet, or the reader has failed

    // Ask this when next() has returned none. True: a header has a wrong version, length or kind. Nothing after it can
    // be read, so the connection must be closed.
    bool failed() const { return m_failed; }

private:
    const TpktFormat m_format;
    std::vector<std::uint8_t> m_octets;
    bool m_failed = false;
};

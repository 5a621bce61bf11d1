// TPKT: the frames in which messages travel on the signalling connection.
//
// Inside TLS registration messages go that way too, and a fifth octet of the header tells the two kinds apart.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

enum class TpktFormat { Plain, WithKind };
enum class TpktKind : std::uint8_t { Ras = 1, Q931 = 2 };

struct TpktFrame {
    TpktKind kind = TpktKind::Q931;
    std::vector<std::uint8_t> message;  // empty in a frame that only keeps the connection alive
};

std::vector<std::uint8_t> tpktFrame(TpktFormat format, TpktKind kind, std::span<const std::uint8_t> message);

// Cuts what arrives, in whatever pieces, into frames.
class TpktReader {
public:
    static constexpr std::size_t LONGEST_MESSAGE = 4096;

    explicit TpktReader(TpktFormat format) : m_format(format) {}

    void add(std::span<const std::uint8_t> octets);
    std::optional<TpktFrame> next();  // none until one is whole, and none after a bad header

    bool failed() const { return m_failed; }  // a wrong version, length or kind: nothing behind it can be trusted

private:
    const TpktFormat m_format;
    std::vector<std::uint8_t> m_octets;
    bool m_failed = false;
};

#include "platform/h323/q931/tpkt.h"

namespace {

constexpr std::uint8_t VERSION = 3;
constexpr std::size_t PLAIN_HEADER = 4;

std::size_t headerOf(TpktFormat format) {
    return format == TpktFormat::Plain ? PLAIN_HEADER : PLAIN_HEADER + 1;
}

}  // namespace

std::vector<std::uint8_t> buildTpktFrame(TpktFormat format, TpktKind kind, std::span<const std::uint8_t> message) {
    const std::size_t length = headerOf(format) + message.size();
    std::vector<std::uint8_t> frame{VERSION, 0, static_cast<std::uint8_t>(length >> 8),
                                    static_cast<std::uint8_t>(length)};
    if (format == TpktFormat::WithKind)
        frame.push_back(static_cast<std::uint8_t>(kind));
    frame.insert(frame.end(), message.begin(), message.end());
    return frame;
}

void TpktReader::add(std::span<const std::uint8_t> octets) {
    if (!m_failed)
        m_octets.insert(m_octets.end(), octets.begin(), octets.end());
}

std::optional<TpktFrame> TpktReader::next() {
    const std::size_t header = headerOf(m_format);
    if (m_failed || m_octets.size() < header)
        return std::nullopt;
    const std::size_t length = m_octets[2] << 8 | m_octets[3];
    const TpktKind kind = m_format == TpktFormat::Plain ? TpktKind::Q931 : TpktKind{m_octets[PLAIN_HEADER]};
    m_failed = m_octets[0] != VERSION || length < header || length - header > MAX_MESSAGE_LENGTH ||
               (kind != TpktKind::Ras && kind != TpktKind::Q931);
    if (m_failed || m_octets.size() < length)
        return std::nullopt;
    TpktFrame frame{kind, {m_octets.begin() + header, m_octets.begin() + length}};
    m_octets.erase(m_octets.begin(), m_octets.begin() + length);
    return frame;
}

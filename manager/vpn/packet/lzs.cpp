#include "manager/vpn/packet/lzs.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace {

constexpr size_t MAX_DISTANCE = 2047, NEAR = 128;  // how far back a match may be; a near one needs fewer bits
constexpr size_t MIN_MATCH = 2;

class BitWriter {
public:
    explicit BitWriter(std::span<uint8_t> target) : m_target(target) {}

    void put(uint32_t value, int bits) {
        m_pending = m_pending << bits | value;
        for (m_bits += bits; m_bits >= 8; m_bits -= 8)
            putOctet(static_cast<uint8_t>(m_pending >> (m_bits - 8)));
    }
    std::optional<size_t> finish() {
        if (m_bits > 0)
            putOctet(static_cast<uint8_t>(m_pending << (8 - m_bits)));
        return m_overflown ? std::nullopt : std::optional(m_written);
    }
    bool isFull() const { return m_overflown; }

private:
    void putOctet(uint8_t octet) {
        if (m_written < m_target.size())
            m_target[m_written++] = octet;
        else
            m_overflown = true;
    }

    std::span<uint8_t> m_target;
    uint64_t m_pending = 0;
    int m_bits = 0;
    size_t m_written = 0;
    bool m_overflown = false;
};

class BitReader {
public:
    explicit BitReader(OctetView source) : m_source(source) {}

    uint32_t get(int bits) {
        for (; m_bits < bits; m_bits += 8)
            m_pending = m_pending << 8 | m_source.u8();
        m_bits -= bits;
        return static_cast<uint32_t>(m_pending >> m_bits) & ((1u << bits) - 1);
    }
    bool failed() const { return m_source.failed(); }

private:
    OctetReader m_source;
    uint64_t m_pending = 0;
    int m_bits = 0;
};

// Lengths from 2 to 4 need two bits, from 5 to 7 four bits. Longer ones are 1111, then 1111 for each further 15, then
// the rest in four bits.
void putLength(BitWriter& bits, size_t length) {
    if (length < 5)
        return bits.put(static_cast<uint32_t>(length - 2), 2);
    if (length < 8)
        return bits.put(static_cast<uint32_t>(length + 7), 4);
    bits.put(15, 4);
    for (length -= 8; length >= 15; length -= 15)
        bits.put(15, 4);
    bits.put(static_cast<uint32_t>(length), 4);
}

size_t getLength(BitReader& bits) {
    if (const uint32_t begin = bits.get(2); begin < 3)
        return begin + 2;
    if (const uint32_t rest = bits.get(2); rest < 3)
        return rest + 5;
    for (size_t length = 8;; length += 15)
        if (const uint32_t rest = bits.get(4); rest < 15 || bits.failed())
            return length + rest;
}

struct Match {
    size_t distance = 0;
    size_t length = 0;
};

// Finds earlier positions with the same two bytes, where a match may begin.
class History {
public:
    explicit History(OctetView source) : m_source(source), m_earlier(source.size(), NONE) { m_latest.fill(NONE); }

    Match longestAt(size_t position) const {
        constexpr int MAX_TRIES = 8;
        Match best;
        if (position + MIN_MATCH > m_source.size())
            return best;
        int tries = 0;
        for (uint16_t other = m_latest[hashAt(position)];
             other != NONE && position - other < MAX_DISTANCE && tries++ < MAX_TRIES; other = m_earlier[other]) {
            const OctetView rest = m_source.subspan(position);
            const size_t length = std::ranges::mismatch(rest, m_source.subspan(other)).in1 - rest.begin();
            if (length >= MIN_MATCH && length > best.length)
                best = {position - other, length};
        }
        return best;
    }
    void add(size_t position) {
        if (position + MIN_MATCH > m_source.size())
            return;
        uint16_t& latest = m_latest[hashAt(position)];
        m_earlier[position] = std::exchange(latest, static_cast<uint16_t>(position));
    }

private:
    static constexpr uint16_t NONE = UINT16_MAX;
    size_t hashAt(size_t position) const {
        return (m_source[position] << 4 ^ m_source[position + 1]) % m_latest.size();
    }

    const OctetView m_source;
    std::array<uint16_t, 4096> m_latest;
    std::vector<uint16_t> m_earlier;
};

}  // namespace

std::optional<size_t> stac_compress(OctetView source, std::span<uint8_t> target) {
    BitWriter bits(target);
    History history(source);
    for (size_t position = 0; position < source.size() && !bits.isFull();) {
        const Match match = history.longestAt(position);
        if (match.length == 0) {
            bits.put(source[position], 9);
        } else {
            const bool isNear = match.distance < NEAR;
            bits.put(isNear ? 3 : 2, 2);
            bits.put(static_cast<uint32_t>(match.distance), isNear ? 7 : 11);
            putLength(bits, match.length);
        }
        for (const size_t end = position + std::max<size_t>(match.length, 1); position < end; position++)
            history.add(position);
    }
    bits.put(3 << 7, 9);  // the end marker: a near match without a distance
    return bits.finish();
}

std::optional<size_t> stac_decompress(OctetView source, std::span<uint8_t> target) {
    BitReader bits(source);
    size_t written = 0;
    while (!bits.failed()) {
        if (bits.get(1) == 0) {
            if (written == target.size())
                return std::nullopt;
            target[written++] = static_cast<uint8_t>(bits.get(8));
            continue;
        }
        const bool isNear = bits.get(1) == 1;
        const size_t distance = bits.get(isNear ? 7 : 11);
        if (isNear && distance == 0)
            return bits.failed() ? std::nullopt : std::optional(written);
        const size_t length = getLength(bits);
        if (distance == 0 || distance > written || length > target.size() - written)
            return std::nullopt;
        for (const size_t end = written + length; written < end; written++)
            target[written] = target[written - distance];
    }
    return std::nullopt;
}

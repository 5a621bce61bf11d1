// Holds one packet while it is encrypted or decrypted. There is free space before and after it, so that headers and
// trailers can be added without moving the packet.
#pragma once

#include <algorithm>
#include <vector>

#include "platform/octets/octetReader.h"

class PacketBuffer {
public:
    PacketBuffer() : m_octets(HEADROOM + MAX_LENGTH + TAILROOM) {}

    void assign(OctetView packet) {
        m_begin = HEADROOM;
        m_size = packet.size();
        std::ranges::copy(packet, octets().begin());
    }

    size_t size() const { return m_size; }
    std::span<uint8_t> octets() { return {m_octets.data() + m_begin, m_size}; }
    OctetView view() const { return {m_octets.data() + m_begin, m_size}; }

    // Return the added octets, which the caller fills in.
    std::span<uint8_t> addFront(size_t count) {
        m_begin -= count;
        m_size += count;
        return octets().first(count);
    }
    std::span<uint8_t> addBack(size_t count) {
        m_size += count;
        return octets().last(count);
    }
    void dropFront(size_t count) {
        m_begin += count;
        m_size -= count;
    }
    void dropBack(size_t count) { m_size -= count; }

private:
    static constexpr size_t HEADROOM = 128;  // the longest headers: IP, UDP, AH, ESP and compression
    static constexpr size_t TAILROOM = 64;   // padding and hash
    static constexpr size_t MAX_LENGTH = UINT16_MAX;

    std::vector<uint8_t> m_octets;
    size_t m_begin = HEADROOM;
    size_t m_size = 0;
};

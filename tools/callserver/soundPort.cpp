/*
 * Sends RTP packets to one phone, either generated from a tone's cadence or copied from what the
 * phone sent. play() selects the source; tones then run on a timer that re-arms itself, while
 * echoes start from receive() and wait in a queue of timers. Both go out through send(), which
 * keeps one sequence number and timestamp across changes of sound.
 */
#include "tools/callserver/soundPort.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <map>
#include <numbers>

using namespace std::chrono_literals;

namespace {

constexpr uint32_t SAMPLES_PER_SECOND = 8000, FRAME_SAMPLES = 160;
constexpr auto FRAME_TIME = 20ms, ECHO_DELAY = 500ms;
constexpr size_t RTP_HEADER = 12;
constexpr uint8_t RTP_VERSION = 0x80, PAYLOAD_TYPE_MASK = 0x7F, MU_LAW = 0;

struct Cadence {
    int hertz;
    uint32_t millisecondsOn, millisecondsOff;
};
// None and Echo have no entry, which tells play() that they need no frame timer. The two durations
// must not both be zero, since sampleOf() divides by their sum.
const std::map<Sound, Cadence> CADENCES{
    {Sound::Silence, {0, 0, 1000}},     {Sound::DialTone, {425, 1000, 0}},  {Sound::RingBack, {425, 1000, 4000}},
    {Sound::BusyTone, {425, 500, 500}}, {Sound::TestTone, {1000, 1000, 0}},
};

int sampleOf(const Cadence& cadence, uint32_t number) {
    constexpr int AMPLITUDE = 5000;
    const uint32_t millisecond = number / (SAMPLES_PER_SECOND / 1000);
    // In RingBack, sample 8000 is millisecond 1000, which is no longer below millisecondsOn, so
    // silence lasts from there until millisecond 5000.
    if (millisecond % (cadence.millisecondsOn + cadence.millisecondsOff) >= cadence.millisecondsOn)
        return 0;
    return static_cast<int>(AMPLITUDE * std::sin(2 * std::numbers::pi * cadence.hertz * number / SAMPLES_PER_SECOND));
}

// The bias 0x84 makes the value at least 8 bits wide, so the width gives the segment. For 5000,
// 5132 has 13 bits: segment 5, step 4, and 0x54 inverted is 0xAB. Magnitudes above 32635 would
// spill into the sign bit.
uint8_t muLaw(int sample) {
    const unsigned biased = std::abs(sample) + 0x84;
    const int segment = std::bit_width(biased) - 8;
    return ~((sample < 0 ? 0x80 : 0) | segment << 4 | (biased >> (segment + 3) & 0x0F));
}

}  // namespace

SoundPort::SoundPort(const SocketAddress& server) {
    constexpr uint32_t FIRST_PORT = 16384;
    // The counter is wider than a port number, so that after the last pair, 65534 and 65535, it
    // reaches 65536 and ends the search instead of wrapping.
    for (uint32_t port = FIRST_PORT; !m_rtp || !m_rtcp; port += 2) {
        if (port > UINT16_MAX)
            throw std::runtime_error("No port is free for sound");
        m_address = server.withPort(port);
        m_rtp = boundSocket(m_address, SOCK_DGRAM);
        m_rtcp = boundSocket(server.withPort(port + 1), SOCK_DGRAM);
    }
    m_receiving = whenReadable(m_rtp.get(), [this] { receive(); });
}

void SoundPort::play(Sound sound, const SocketAddress& phone) {
    m_phone = phone;
    // The address is updated even if the sound stays the same, but a repeated call does not
    // restart the tone.
    if (std::exchange(m_sound, sound) == sound)
        return;
    m_samplesPlayed = 0;
    m_echoTimestampOffset.reset();
    m_echoes.clear();
    if (!CADENCES.contains(sound))
        m_nextFrame.reset();
    else if (!m_nextFrame)
        playFrame(Clock::now());
}

void SoundPort::playFrame(Clock::time_point due) {
    Octets frame(FRAME_SAMPLES);
    std::ranges::generate(frame, [this] { return muLaw(sampleOf(CADENCES.at(m_sound), m_samplesPlayed++)); });
    send(MU_LAW, m_timestamp + FRAME_SAMPLES, frame);
    // Counts from the due time and not from the current time, so that late timers do not add up to
    // a drift.
    m_nextFrame = at(due + FRAME_TIME, [this, due] { playFrame(due + FRAME_TIME); });
}

void SoundPort::receive() {
    const auto datagram = readDatagram(m_rtp);
    if (!datagram || m_sound != Sound::Echo || datagram->octets.size() < RTP_HEADER)
        return;
    const Octets& packet = datagram->octets;
    const uint32_t timestamp = uint32_t{packet[4]} << 24 | packet[5] << 16 | packet[6] << 8 | packet[7];
    // The first packet fixes the offset, modulo 2^32. If the last timestamp sent was 1600 and the
    // phone's is 90000, the echo gets 5600, and the phone's 90160 becomes 5760.
    if (!m_echoTimestampOffset)
        m_echoTimestampOffset = m_timestamp + SAMPLES_PER_SECOND * ECHO_DELAY / 1s - timestamp;
    m_echoes.push_back(after(ECHO_DELAY, [this, packet, timestamp] {
        send(packet[1] & PAYLOAD_TYPE_MASK, timestamp + *m_echoTimestampOffset, std::span(packet).subspan(RTP_HEADER));
        // All echoes wait equally long, so the one being sent is at the front. Removing it comes
        // last, as its timer holds the captured packet.
        m_echoes.pop_front();
    }));
}

void SoundPort::send(uint8_t payloadType, uint32_t timestamp, std::span<const uint8_t> payload) {
    m_timestamp = timestamp;
    m_sequence++;
    Octets packet{RTP_VERSION, payloadType};
    for (const uint32_t octet : {m_sequence >> 8u, m_sequence >> 0u})
        packet.push_back(octet);
    for (const int shift : {24, 16, 8, 0})
        packet.push_back(timestamp >> shift);
    packet.insert(packet.end(), m_ssrc.begin(), m_ssrc.end());
    packet.insert(packet.end(), payload.begin(), payload.end());
    writeDatagram(m_rtp, packet, m_phone);
}

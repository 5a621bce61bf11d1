// Connects the DSP's sender and receiver by a simulated network, in simulated time. Loss and delay are random, but the
// same in every run.
#pragma once

#include <map>
#include <random>

#include "platform/dsp/voice/voicePacketizer.h"
#include "platform/dsp/voice/voiceReceiver.h"
#include "tools/sound/analysis.h"

struct SimulatedLine {
    using Packet = std::vector<uint8_t>;

    explicit SimulatedLine(const char* codec = "pcmu/8000", std::chrono::milliseconds packetTime = 2 * FRAME_TIME);
    // Returns what the far end hears during this many frames.
    Sound carry(SoundView said, size_t frames);

    double lostShare() const;
    double concealedShare() const;

    double loss = 0;      // the probability that a packet is lost
    unsigned jitter = 0;  // the maximum delay in milliseconds
    std::optional<VoicePacketizer> sender{std::in_place};
    VoiceReceiver receiver;
    std::vector<Packet> sent;

private:
    std::mt19937 m_chance{1};
    SoundTime m_now;
    std::multimap<SoundTime, Packet> m_underWay;
};

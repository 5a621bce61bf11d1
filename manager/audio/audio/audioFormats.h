// The supported codecs and packet times: the capabilities that the phone offers, and the formats of its streams.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "manager/audio/audioAdaptor.h"

constexpr int FRAME_MILLISECONDS = 10;  // the frame length of every codec
constexpr int RTP_CLOCK_KHZ = 8;        // the RTP clock rate of every codec

struct AudioFormat {
    uint32_t id;  // the phone's own number for this codec and packet time
    CodecFormat codec;
    int packetTimeMs;  // the duration of the audio in a packet

    const char* codecName() const;  // such as "G.711U"
    std::string label() const;    // "G711ULAWF20, 10, 80, 2": 20 ms per packet; 10 ms and 80 bytes per frame; 2 frames
    uint8_t payloadType() const;  // the static one of this codec; the call server may specify another
    bool isWideband() const { return codec == CodecFormat::g722; }
    int bytesPerPacket() const;
    int packetizationDelay() const;  // the age of a packet's first sample when the packet is sent, in milliseconds
};

// Return std::nullopt if the phone does not support the format.
std::optional<AudioFormat> findAudioFormat(uint32_t id);
std::optional<AudioFormat> findAudioFormat(CodecFormat codec, int packetTimeMs);

// The values are the indexes of the choices in H.245's AudioCapability, counted from 1.
enum class CapabilityType : uint16_t {
    g711Alaw64k = 2,
    g711Ulaw64k = 4,
    g722_64k = 6,
    g729AnnexA = 12,
    g729wAnnexB = 15,
    g729AnnexAwAnnexB = 16,
    genericG726 = 21,
};

struct AudioCapabilityRow {
    CapabilityType type;
    uint32_t value;  // the packet time: for G.729 in frames, for G.726 in samples, for the others in milliseconds
    AudioFormat format;
};

// The capabilities that the phone offers, the preferred codec first. The rows of a type are adjacent, the longest
// packet first.
std::span<const AudioCapabilityRow> audioGetCapabilityTable();

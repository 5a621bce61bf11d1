// The codecs and packet times that the phone speaks: the capabilities that it offers, and the formats of its streams.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "manager/audio/audioAdaptor.h"

constexpr int FRAME_MILLISECONDS = 10;      // every codec works on frames of this length
constexpr int RTP_UNITS_A_MILLISECOND = 8;  // of an RTP timestamp, whatever the codec

struct AudioFormat {
    uint32_t id;  // the phone's own number for this codec and packet time
    CodecFormat codec;
    int milliseconds;  // the sound in one packet

    const char* codecName() const;  // such as "G.711U"
    std::string label() const;      // "G711ULAWF20, 10, 80, 2": 20 ms a packet; 10 ms and 80 bytes a frame; 2 frames
    uint8_t payloadType() const;    // the standard one; the call server may name another
    bool isWideband() const { return codec == CodecFormat::g722; }
    int bytesPerPacket() const;
    int packetizationDelay() const;  // how many milliseconds old a packet's first sample is when it is sent
};

// Each answers none for a format that the phone does not speak.
std::optional<AudioFormat> findAudioFormat(uint32_t id);
std::optional<AudioFormat> findAudioFormat(CodecFormat codec, int milliseconds);

// The values are the places of the choices in H.245's AudioCapability, counted from 1.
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

// What the phone offers, the preferred codec first. The rows of a type stand together, the longest packet first.
std::span<const AudioCapabilityRow> audioGetCapabilityTable();

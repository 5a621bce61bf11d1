// The codecs and packet times that the phone speaks: the capabilities that it offers, and the formats of its streams.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "manager/audio/audioAdaptor.h"

constexpr int FRAME_MILLISECONDS = 10;  // of every codec
constexpr int RTP_UNITS_A_MILLISECOND = 8;

struct AudioFormat {
    uint32_t id;
    CodecFormat codec;
    int milliseconds;  // of a packet

    const char* codecName() const;  // "G.711U"
    std::string label() const;      // "G711ULAWF20, 10, 80, 2"
    uint8_t payloadType() const;    // where the call server names no other
    bool isWideband() const { return codec == CodecFormat::g722; }
    int bytesPerPacket() const;
    int packetizationDelay() const;  // milliseconds
};

std::optional<AudioFormat> findAudioFormat(uint32_t id);
std::optional<AudioFormat> findAudioFormat(CodecFormat codec, int milliseconds);

// The values are the places of H.245's AudioCapability.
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
    uint32_t value;  // the packet time as this type counts it: milliseconds, frames or samples
    AudioFormat format;
};

// By preference. The rows of a type stand together, the longest packet first.
std::span<const AudioCapabilityRow> audioGetCapabilityTable();

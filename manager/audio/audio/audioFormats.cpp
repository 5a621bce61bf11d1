/*
 * Describes the supported codecs and derives from them the list of capabilities and the formats of
 * streams. CODECS holds the properties of each codec, and CAPABILITIES says under which types, and
 * in which order, the codecs are offered. makeCapabilityTable combines the two into one row per
 * type and packet length. The lookups search that table, while the methods of AudioFormat go back
 * to CODECS through the codec number.
 */
#include "manager/audio/audio/audioFormats.h"

#include <algorithm>
#include <vector>

#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr int MAX_FRAMES = 6;

struct Codec {
    CodecFormat number;
    const char* name;
    const char* tag;
    uint8_t payloadType;
    int bytesPerFrame;
    int lookAhead;                   // milliseconds
    // The index is the number of frames minus 1, so G.729 with two frames, 20 ms, has the id 1014.
    uint32_t formatIds[MAX_FRAMES];  // for one frame per packet, for two, ...
};

constexpr Codec CODECS[] = {
    {CodecFormat::g711MuLaw, "G.711U", "G711ULAW", 0, 80, 0, {1000, 1002, 1004, 1007, 1009, 1011}},
    {CodecFormat::g711ALaw, "G.711A", "G711ALAW", 8, 80, 0, {1001, 1003, 1005, 1008, 1010, 1012}},
    {CodecFormat::g729, "G.729", "G729AB", 18, 10, 5, {1013, 1014, 1015, 1016, 1017, 1018}},
    {CodecFormat::g726, "G.726A-32", "G726A32", 2, 40, 0, {1027, 1028, 1029, 1030, 1031, 1032}},
    {CodecFormat::g722, "G.722", "G722_64", 9, 80, 0, {1033, 1034, 1035, 1036, 1037, 1038}},
};

// The order here is the order of the offer. A codec may appear under several types, as G.729 does;
// its rows then repeat the same formats, so it does not matter which of them a lookup finds.
constexpr struct {
    CapabilityType type;
    CodecFormat codec;
    // Multiplied by the number of frames, this gives the row's value in the unit of its type. Two
    // frames are 20 for G.711, 2 for G.729 and 160 for G.726.
    uint32_t valueOfOneFrame;
} CAPABILITIES[] = {
    {CapabilityType::g722_64k, CodecFormat::g722, FRAME_MILLISECONDS},
    {CapabilityType::g711Ulaw64k, CodecFormat::g711MuLaw, FRAME_MILLISECONDS},
    {CapabilityType::g711Alaw64k, CodecFormat::g711ALaw, FRAME_MILLISECONDS},
    {CapabilityType::g729AnnexAwAnnexB, CodecFormat::g729, 1},
    {CapabilityType::g729AnnexA, CodecFormat::g729, 1},
    {CapabilityType::g729wAnnexB, CodecFormat::g729, 1},
    {CapabilityType::genericG726, CodecFormat::g726, 80},
};

// The result of the search is not checked, so every codec number in use needs a row in CODECS.
const Codec& codecOf(CodecFormat number) {
    return *std::ranges::find(CODECS, number, &Codec::number);
}

// `frames` must be from 1 to MAX_FRAMES, since it selects the id.
AudioFormat formatOf(const Codec& codec, int frames) {
    return {codec.formatIds[frames - 1], codec.number, frames * FRAME_MILLISECONDS};
}

std::vector<AudioCapabilityRow> makeCapabilityTable() {
    std::vector<AudioCapabilityRow> rows;
    // Counting down puts the longest packet, 60 ms, first within each type.
    for (const auto& [type, codec, valueOfOneFrame] : CAPABILITIES)
        for (int frames = MAX_FRAMES; frames > 0; --frames)
            rows.push_back({type, frames * valueOfOneFrame, formatOf(codecOf(codec), frames)});
    return rows;
}

}  // namespace

const char* AudioFormat::codecName() const {
    return codecOf(codec).name;
}

std::string AudioFormat::label() const {
    using std::to_string;
    // The parentheses make the first sum a std::string; without them, two character pointers would
    // be added, which does not compile.
    return codecOf(codec).tag + ("F" + to_string(packetTimeMs)) + ", " + to_string(FRAME_MILLISECONDS) + ", " +
           to_string(codecOf(codec).bytesPerFrame) + ", " + to_string(packetTimeMs / FRAME_MILLISECONDS);
}

uint8_t AudioFormat::payloadType() const {
    return codecOf(codec).payloadType;
}

int AudioFormat::bytesPerPacket() const {
    // Multiplies first, so that the division is exact: 80 * 20 / 10 = 160 bytes for 20 ms of
    // G.711.
    return codecOf(codec).bytesPerFrame * packetTimeMs / FRAME_MILLISECONDS;
}

int AudioFormat::packetizationDelay() const {
    // The encoder must also wait for the look-ahead: 20 ms of G.729 take 20 + 5 = 25 ms.
    return packetTimeMs + codecOf(codec).lookAhead;
}

std::optional<AudioFormat> findAudioFormat(uint32_t id) {
    for (const AudioCapabilityRow& row : audioGetCapabilityTable())
        if (row.format.id == id)
            return row.format;
    return std::nullopt;
}

std::optional<AudioFormat> findAudioFormat(CodecFormat codec, int packetTimeMs) {
    for (const AudioCapabilityRow& row : audioGetCapabilityTable())
        if (row.format.codec == codec && row.format.packetTimeMs == packetTimeMs)
            return row.format;
    return std::nullopt;
}

// The table is built by the first call, and the language makes this initialisation thread-safe.
// Nothing changes the rows afterwards, so callers may keep the span.
std::span<const AudioCapabilityRow> audioGetCapabilityTable() {
    static NeverDestroyed rows(makeCapabilityTable());
    return *rows;
}

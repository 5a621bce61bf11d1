// The tuning of the three transducers, as the tuning files have given it.
#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "manager/audio/tuning/blockCatalogue.h"

// The tuning of one block.
struct CAudioParameter {
    using Values = std::vector<uint32_t>;           // one, unless the field is a list
    explicit CAudioParameter(BlockType blockType);  // with the initial values

    // Of one of its own fields.
    Values& operator[](const Field& field) { return m_values[&field - fieldsOf(type).data()]; }
    const Values& operator[](const Field& field) const { return m_values[&field - fieldsOf(type).data()]; }

    BlockType type;
    char instanceKey = 0;  // a later element with the same key changes this record
    std::string hardwareVersion;

private:
    std::vector<Values> m_values;
};

// Of each type in the order of their first mention. It is this order that gives a record its block, not its key.
using TuningRecords = std::map<BlockType, std::vector<CAudioParameter>>;

enum Band { NARROW_BAND, WIDE_BAND };
struct BandedRecords {
    TuningRecords common;
    std::array<TuningRecords, 2> band;
};

struct CTuningProfile {
    std::string name;
    BandedRecords records;
    TuningRecords ringerPath;
};

// Gains, but for the first, which is the peak of each of a key's two tones.
struct CTones {
    int16_t dtmfFeedbackOffset = 0x0800;
    int16_t classicRingOffset = 0x0F70;
    int16_t richRingOffset = 0x0198;
    int16_t ringerActiveCallOffset = 0x00B0;
    int16_t custom_tone_static = 0x05A9;
    int16_t agentGreetingRecordOffset = 0x1C99;
    int16_t agentGreetingPlayLocalOffset = 0x1950;
    int16_t agentGreetingPlayRemoteOffset = 0x500C;
};

// The gains of the analogue front end.
struct AFEGainEntry {
    int32_t value = 0;
    int instance = -1;
};
struct CAudioAFEProfile {
    std::string name;
    std::vector<AFEGainEntry> m_digc, m_outgc, m_sigc;
};

struct CAudioIoConfigProfile {
    std::string name;
    bool isAmplifierOn = false;
};

struct CTuningParams {
    BandedRecords records;
    std::vector<CTuningProfile> profiles;
    CTones tones;
    AFEGainEntry afeInput;
    std::vector<CAudioAFEProfile> afeProfiles;
    std::vector<CAudioIoConfigProfile> ioProfiles;
};

struct CTuningDeviceSet {
    CTuningParams handset, speaker, headset;
};

// What no file has given has its initial values.
template <typename Profile>
const Profile& profileAt(const std::vector<Profile>& profiles, size_t index) {
    static const Profile initial;
    return index < profiles.size() ? profiles[index] : initial;
}

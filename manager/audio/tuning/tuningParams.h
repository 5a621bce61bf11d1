// The tuning of the three transducers, structured as in the tuning files.
//
// A record holds the values for one block of the DSP. A profile is a set of records that are used together; for the
// handset, the user selects one.
#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "manager/audio/tuning/blockCatalogue.h"

// A record: the tuning of one block.
struct CAudioParameter {
    using Values = std::vector<uint32_t>;           // one value, or a list that may be empty
    explicit CAudioParameter(BlockType blockType);  // initialised with the default values

    // The field must be one of this block type.
    Values& operator[](const Field& field) { return m_values[&field - fieldsOf(type).data()]; }
    const Values& operator[](const Field& field) const { return m_values[&field - fieldsOf(type).data()]; }

    BlockType type;
    // The attribute "inst". A later element with the same key changes this record if it has the same `hardwareVersion`
    // or none; otherwise it is ignored.
    char instanceKey = 0;
    std::string hardwareVersion;  // the first handset version to which it applies ("audio_hw_ver"); empty: all

private:
    std::vector<Values> m_values;
};

// The records of each type, in the order of their first occurrence in the files. This order determines which block a
// record tunes, not its `instanceKey`.
using TuningRecords = std::map<BlockType, std::vector<CAudioParameter>>;

enum Band { NARROW_BAND, WIDE_BAND };
struct BandedRecords {
    TuningRecords common;               // for the blocks that are tuned identically in both bands
    std::array<TuningRecords, 2> band;  // for the other blocks; the index is a Band
};

struct CTuningProfile {
    std::string name;
    BandedRecords records;
    // For the blocks between the ringer and the speaker. Used only if all of them have a record.
    TuningRecords ringerPath;
};

// The volumes of the phone's own sounds. The first value is a level; the others are gains, where 0x0800 is unity.
struct CTones {
    int16_t dtmfFeedbackOffset = 0x0800;             // a dialled digit: the peak of each of its two tones
    int16_t classicRingOffset = 0x0F70;              // classic rings
    int16_t richRingOffset = 0x0198;                 // rings with wave files
    int16_t ringerActiveCallOffset = 0x00B0;         // rings with wave files, while a transducer is in use
    int16_t custom_tone_static = 0x05A9;             // key clicks, error and confirmation tones
    int16_t agentGreetingRecordOffset = 0x1C99;      // the agent's voice, while a greeting is recorded
    int16_t agentGreetingPlayLocalOffset = 0x1950;   // a greeting, as the agent listens to it
    int16_t agentGreetingPlayRemoteOffset = 0x500C;  // a greeting, as the caller hears it
};

// A gain of the analogue front end (AFE).
struct AFEGainEntry {
    int32_t value = 0;  // the value of the chip's register
    int instance = -1;  // the amplifier among those of its kind; if negative, the gain is not used
};
struct CAudioAFEProfile {
    std::string name;
    std::vector<AFEGainEntry> m_digc, m_outgc, m_sigc;  // of differential inputs, outputs and single-ended inputs
};

struct CAudioIoConfigProfile {
    std::string name;
    bool isAmplifierOn = false;  // the handset's amplifier
};

struct CTuningParams {
    BandedRecords records;  // for the blocks that are tuned identically in all profiles
    std::vector<CTuningProfile> profiles;
    CTones tones;
    AFEGainEntry afeInput;  // the same for all profiles
    std::vector<CAudioAFEProfile> afeProfiles;
    std::vector<CAudioIoConfigProfile> ioProfiles;
};

struct CTuningDeviceSet {
    CTuningParams handset, speaker, headset;
};

// Returns the profile at this index, or one with default values if the files have none there.
template <typename Profile>
const Profile& profileAt(const std::vector<Profile>& profiles, size_t index) {
    static const Profile initial;
    return index < profiles.size() ? profiles[index] : initial;
}

// The tuning of the three transducers, as it stands in the tuning files.
//
// A record holds the values for one block of the DSP. A profile is a set of records that are used together: for the
// handset the user chooses one, as its sound.
#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "manager/audio/tuning/blockCatalogue.h"

// A record: the tuning of one block.
struct CAudioParameter {
    using Values = std::vector<uint32_t>;           // one value, or a list that may be empty
    explicit CAudioParameter(BlockType blockType);  // has the initial values

    // The field must be one of this block type.
    Values& operator[](const Field& field) { return m_values[&field - fieldsOf(type).data()]; }
    const Values& operator[](const Field& field) const { return m_values[&field - fieldsOf(type).data()]; }

    BlockType type;
    // The element's "inst". A later element with the same one changes this record if it has the same `hardwareVersion`
    // or none; otherwise it is ignored.
    char instanceKey = 0;
    std::string hardwareVersion;  // the oldest handset that it fits ("audio_hw_ver"); empty: it fits all

private:
    std::vector<Values> m_values;
};

// The records of each type, in the order in which the files first mention them. This order decides which block a record
// tunes, whatever its `instanceKey`.
using TuningRecords = std::map<BlockType, std::vector<CAudioParameter>>;

enum Band { NARROW_BAND, WIDE_BAND };
struct BandedRecords {
    TuningRecords common;               // of the blocks that are tuned alike in both bands
    std::array<TuningRecords, 2> band;  // of the other blocks; the index is a Band
};

struct CTuningProfile {
    std::string name;
    BandedRecords records;
    TuningRecords ringerPath;  // for the blocks between rings and the speaker; counts only if all of them have a record
};

// How loud the phone's own sounds are. The values are gains, and 0x0800 changes nothing; the first one is a level.
struct CTones {
    int16_t dtmfFeedbackOffset = 0x0800;             // a dialled digit: the peak of each of its two tones
    int16_t classicRingOffset = 0x0F70;              // rings by melodies
    int16_t richRingOffset = 0x0198;                 // rings by wave files
    int16_t ringerActiveCallOffset = 0x00B0;         // rings by wave files, while a transducer is in use
    int16_t custom_tone_static = 0x05A9;             // key clicks, error and confirmation tones
    int16_t agentGreetingRecordOffset = 0x1C99;      // the agent's voice, as a greeting is recorded
    int16_t agentGreetingPlayLocalOffset = 0x1950;   // a greeting, as the agent listens to it
    int16_t agentGreetingPlayRemoteOffset = 0x500C;  // a greeting, as the caller hears it
};

// A gain of the analogue front end (AFE).
struct AFEGainEntry {
    int32_t value = 0;  // as the chip's register takes it
    int instance = -1;  // which of the amplifiers of its kind; below 0, the gain is not used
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
    BandedRecords records;  // of the blocks that all profiles tune alike
    std::vector<CTuningProfile> profiles;
    CTones tones;
    AFEGainEntry afeInput;  // the same for all profiles
    std::vector<CAudioAFEProfile> afeProfiles;
    std::vector<CAudioIoConfigProfile> ioProfiles;
};

struct CTuningDeviceSet {
    CTuningParams handset, speaker, headset;
};

// The profile at that place, or one with initial values if the files have none there.
template <typename Profile>
const Profile& profileAt(const std::vector<Profile>& profiles, size_t index) {
    static const Profile initial;
    return index < profiles.size() ? profiles[index] : initial;
}

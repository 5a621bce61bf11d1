#include "manager/audio/adaptor/modeParameters.h"

#include <utility>

#include "manager/audio/adaptor/blockParameters.h"
#include "manager/audio/adaptor/boardFiles.h"
#include "manager/audio/tuning/tuningFiles.h"
#include "platform/console/console.h"

namespace {

constexpr int MAX_STEP = 15;
constexpr std::array<uint32_t, MAX_STEP + 1> DEFAULT_EARPIECE_STEPS = {0x100, 0x250, 0x500,  0x700,
                                                                       0x900, 0xE00, 0x1200, 0x1800};

size_t speakerProfile(const std::vector<CTuningProfile>& profiles) {
    return std::ranges::find(profiles, "K264", &CTuningProfile::name) - profiles.begin();
}

}  // namespace

CDSPGAudioModeParameters::CDSPGAudioModeParameters(AudioDevice device)
    : m_device(device), m_layout(layoutOf(device)), m_tuning(getAudioTuning()) {}

bool CDSPGAudioModeParameters::SelectProfile(size_t profile) {
    return std::exchange(m_profile, profile) != profile;
}

void CDSPGAudioModeParameters::gatherBlocks() {
    constexpr size_t RINGER_PATH_BLOCKS = 4;
    const CTuningProfile& profile = profileAt(tuning().profiles, m_profile);
    m_static = {};
    m_static.add(m_layout.common, tuning().records.common);
    m_static.add(m_layout.profileCommon, profile.records.common);
    for (const Band band : {NARROW_BAND, WIDE_BAND}) {
        m_band[band] = {};
        m_band[band].add(m_layout.band, tuning().records.band[band]);
        m_band[band].add(m_layout.profileBand, profile.records.band[band]);
    }
    TunedBlocks ringerPath;
    ringerPath.add(ringerPathLayout(), profile.ringerPath);
    m_ringerPath = ringerPath.size() == RINGER_PATH_BLOCKS ? ringerPath : TunedBlocks();
}

void CDSPGAudioModeParameters::UpdateUMTs(int unit, size_t transmitGainIndex) {
    m_unit = unit;
    m_transmitGainIndex = transmitGainIndex;
    m_tuning = getAudioTuning();
    if (m_device == AudioDevice::speaker)
        m_profile = speakerProfile(tuning().profiles);
    gatherBlocks();

    ParameterTable table = m_static.table();
    if (m_static.hasSteps(TRANSMIT_GAIN))
        table.add(TRANSMIT_GAIN, m_static.valueAtStep(TRANSMIT_GAIN, transmitGainIndex));
    if (const auto sidetone = m_layout.sidetone; sidetone && m_static.hasSteps(*sidetone))
        table.add(*sidetone, m_static.valueAtStep(*sidetone, sidetoneIndex));
    if (!p_duasync_StoreTableReq(m_unit, tableNumberOf(path()), table.octets()))
        printLine("CDSPGAudioModeParameters::UpdateUMTs(): failed to upload dynamic UMT to CSS");
}

void CDSPGAudioModeParameters::apply(const TunedBlocks& blocks) const {
    if (const ParameterTable table = blocks.table(); !table.empty() && !p_duasync_ApplyTableReq(m_unit, table.octets()))
        printLine("CDSPGAudioModeParameters: failed to apply immediate UMT to CSS");
    blocks.writeCoefficients(m_unit);
}

void CDSPGAudioModeParameters::ApplyBandParameters(Band band) const {
    apply(m_band[band]);
}

void CDSPGAudioModeParameters::UpdateAGCTuning(size_t dynamicRange) const {
    if (bAGCEnabled) {
        setStep(minGainOf(m_layout.gainControl), dynamicRange);
        setStep(maxGainOf(m_layout.gainControl), dynamicRange);
    }
    set(switchOf(BlockType::AG3, m_layout.gainControl), bAGCEnabled ? BLOCK_ON : BLOCK_OFF);
}

// Handset and headset use the gains of their profile only if the profile has gains for both directions.
void CDSPGAudioModeParameters::ApplyAFEParameters() const {
    const CAudioAFEProfile& profile = profileAt(tuning().afeProfiles, m_profile);
    const bool isHeadset = m_device == AudioDevice::headset;
    const std::span<const AFEGainEntry> inputs = isHeadset ? profile.m_sigc : profile.m_digc;
    if (m_device != AudioDevice::speaker) {
        writeFrontEndGain(FrontEndGain::AFEIN, tuning().afeInput);
        if (inputs.empty() || profile.m_outgc.empty())
            return;
        writeFrontEndGain(FrontEndGain::AFEOUTGC, profile.m_outgc[0]);
    }
    for (const AFEGainEntry& input : inputs.first(std::min<size_t>(inputs.size(), isHeadset ? 2 : 1)))
        writeFrontEndGain(isHeadset ? FrontEndGain::AFESIGC : FrontEndGain::AFEDIGC, input);
}

void CDSPGAudioModeParameters::ApplyIOConfigParameters() const {
    switchHandsetAmplifier(profileAt(tuning().ioProfiles, m_profile).isAmplifierOn);
}

void CDSPGAudioModeParameters::SetPlaybackVolume(int step) const {
    const size_t index = std::clamp(step, 0, MAX_STEP);
    if (m_device == AudioDevice::speaker) {
        setStep(SPEAKER_GAIN, index);
        setStep(referenceLevelOf(0), index);
        return;
    }
    const uint32_t gain = m_static.valueAtStep(EARPIECE_GAIN, index);
    set(EARPIECE_GAIN, gain != 0 ? gain : DEFAULT_EARPIECE_STEPS[index]);
}

void CDSPGAudioModeParameters::RestoreTxGain() const {
    setStep(TRANSMIT_GAIN, m_transmitGainIndex);
}

void CDSPGAudioModeParameters::SetRingerVolume(int step, bool duringCall) const {
    const uint32_t gain = step < 0 ? 0 : m_static.valueAtStep(SPEAKER_GAIN, std::min(step, MAX_STEP));
    set(RING_WAVE_OFFSET, duringCall ? tones().ringerActiveCallOffset : tones().richRingOffset);
    set(RING_WAVE_GAIN, gain);
    set(RING_MELODY_GAIN, gain);
}

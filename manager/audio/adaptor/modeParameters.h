// The tuning of one transducer, as the DSP is told it. It has no lock, and keeps no pointer into a tuning that may
// change.
#pragma once

#include <memory>

#include "manager/audio/adaptor/modeLayouts.h"

class CDSPGAudioModeParameters {
public:
    explicit CDSPGAudioModeParameters(AudioDevice device);

    // Takes the tuning as it is now, and stores the table that the DSP applies whenever it selects this transducer.
    void UpdateUMTs(int unit, size_t transmitGainIndex);
    bool SelectProfile(size_t profile);  // for the next update; false if it is the one in use

    // When it becomes the transducer in use.
    void ApplyStaticArrayParameters() const { m_static.writeCoefficients(m_unit); }
    void ApplyBandParameters(Band band) const;
    void UpdateAGCTuning(size_t dynamicRange) const;
    void ApplyAFEParameters() const;

    void SetPlaybackVolume(int step) const;
    void RestoreTxGain() const;
    void ApplyIOConfigParameters() const;  // the handset's amplifier

    // Of the speaker, which is the ringer, too.
    void SetRingerVolume(int step, bool duringCall) const;
    void ApplyRingerPathParameters() const { apply(m_ringerPath); }

    const CTones& tones() const { return tuning().tones; }
    UnitPath path() const { return m_layout.path; }

    bool bAGCEnabled = false;
    size_t sidetoneIndex = 0;  // for the next update

private:
    const CTuningParams& tuning() const { return *m_tuning.*m_layout.tuning; }
    void gatherBlocks();
    void apply(const TunedBlocks& blocks) const;
    void set(UnitParameter parameter, uint32_t value) const { p_duasync_UnitSetReq(m_unit, parameter, value); }
    void setStep(UnitParameter parameter, size_t index) const { set(parameter, m_static.step(parameter, index)); }

    AudioDevice m_device;
    const ModeLayout& m_layout;
    int m_unit = NO_UNIT;
    size_t m_profile = 0;
    size_t m_transmitGainIndex = 0;
    std::shared_ptr<const CTuningDeviceSet> m_tuning;
    TunedBlocks m_static, m_ringerPath;
    std::array<TunedBlocks, 2> m_band;
};

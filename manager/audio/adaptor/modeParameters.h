// Applies the tuning of one transducer to the DSP. A new tuning file takes effect with UpdateUMTs. Not thread-safe.
#pragma once

#include <memory>

#include "manager/audio/adaptor/modeLayouts.h"

class CDSPGAudioModeParameters {
public:
    explicit CDSPGAudioModeParameters(AudioDevice device);

    // Stores the current tuning in the DSP as the table of this transducer ("UMT"), which the DSP applies whenever it
    // selects the transducer. Call before the first use of the transducer.
    // `unit` is the id of the DSP's hands-free unit; `transmitGainIndex` is 0 to 2, as in AudioEnvironment.
    void UpdateUMTs(int unit, size_t transmitGainIndex);
    // `profile` is the index of a profile in the tuning. Returns true if it was not selected before: then call
    // UpdateUMTs, and for the handset also ApplyIOConfigParameters. Not for the speaker, which always uses the profile
    // "K264".
    bool SelectProfile(size_t profile);

    // --- Parameters that the stored table cannot hold. Call these functions when the transducer is selected ---
    // Applies the filters that are the same for narrowband and wideband audio.
    void ApplyStaticArrayParameters() const { m_static.writeCoefficients(m_unit); }
    void ApplyBandParameters(Band band) const;        // what differs between narrowband and wideband audio
    void UpdateAGCTuning(size_t dynamicRange) const;  // `dynamicRange` is 0 to 3, as in AudioEnvironment
    void ApplyAFEParameters() const;                  // the gains of the analogue front end

    // --- At any time while the transducer is in use ---
    void SetPlaybackVolume(int step) const;  // 0 to 15
    void RestoreTxGain() const;              // call after a greeting, which changes the microphone gain

    // For the handset only, even while it is not in use: switches its amplifier on or off, as the profile requires.
    void ApplyIOConfigParameters() const;

    // For the speaker only, which is also the ringer. A step is 0 to 15, or below 0 for silence. Rings can be quieter
    // during a call.
    void SetRingerVolume(int step, bool duringCall) const;
    void ApplyRingerPathParameters() const { apply(m_ringerPath); }  // call when the speaker opens for tones

    const CTones& tones() const { return tuning().tones; }  // may be called before UpdateUMTs
    UnitPath path() const { return m_layout.path; }

    bool bAGCEnabled = false;  // takes effect with UpdateAGCTuning
    size_t sidetoneIndex = 0;  // 0 to 9; takes effect with UpdateUMTs

private:
    const CTuningParams& tuning() const { return *m_tuning.*m_layout.tuning; }
    void gatherBlocks();
    void apply(const TunedBlocks& blocks) const;
    void set(UnitParameter parameter, uint32_t value) const { p_duasync_UnitSetReq(m_unit, parameter, value); }
    void setStep(UnitParameter parameter, size_t index) const {
        set(parameter, m_static.valueAtStep(parameter, index));
    }

    AudioDevice m_device;
    const ModeLayout& m_layout;
    int m_unit = NO_UNIT;
    size_t m_profile = 0;
    size_t m_transmitGainIndex = 0;
    std::shared_ptr<const CTuningDeviceSet> m_tuning;
    TunedBlocks m_static, m_ringerPath;  // m_static: the same in both bands
    std::array<TunedBlocks, 2> m_band;
};

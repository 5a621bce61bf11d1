// Leads sound to a transducer, by the switches of the DSP and of the codec chip. It has no lock.
//
// The voice has one route at a time. Rings and tones may have another to the speaker, and tones one to the headset.
#pragma once

#include <initializer_list>
#include <string_view>

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/unitLibrary.h"

class AudioRoutes {
public:
    // Prepares the codec chip, and closes all routes. `unit` is the id of the DSP's hands-free unit.
    void initialise(int unit);

    // A change of the voice's route takes both calls. prepareVoiceRoute() silences all outputs, so that the caller can
    // tune the new transducer. openVoiceRoute() opens the new route, and those of the tones again. AudioDevice::none
    // leaves the voice without a route.
    void prepareVoiceRoute(AudioDevice device);
    void openVoiceRoute();

    void openSpeakerToTones();
    void closeSpeakerToTones();
    bool isSpeakerOpenToTones() const { return m_bSpeakerToneOn; }
    void openHeadsetToTones();
    void closeHeadsetToTones();

private:
    void write(std::initializer_list<std::pair<UnitParameter, uint32_t>> values) const;
    void runFirmwareTable(std::string_view name) const;
    bool isEarpieceInUse() const;  // the voice is on handset or headset
    void connectSpeaker(bool connected) const;
    void connectHeadset(bool connected) const;

    int m_unit = NO_UNIT;
    AudioDevice m_voice = AudioDevice::none;
    bool m_bSpeakerToneOn = false;
    bool m_bHeadsetToneOn = false;
};

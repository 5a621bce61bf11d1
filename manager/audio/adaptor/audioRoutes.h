// Routes audio to the transducers, with the switches of the DSP and of the codec chip. Not thread-safe.
//
// Call audio has one route at a time. Rings and tones can have another one to the speaker, and tones one to the
// headset.
#pragma once

#include <initializer_list>
#include <string_view>

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/unitLibrary.h"

class AudioRoutes {
public:
    // Initialises the codec chip, and closes all routes. `unit` is the id of the DSP's hands-free unit.
    void initialise(int unit);

    // Call both to route call audio to another transducer. prepareVoiceRoute() mutes all outputs, so that the caller
    // can tune the new transducer. openVoiceRoute() opens the new route, and reopens those of the tones. With
    // AudioDevice::none, call audio has no route.
    void prepareVoiceRoute(AudioDevice device);
    void openVoiceRoute();

    void openSpeakerForTones();
    void closeSpeakerForTones();
    bool isSpeakerOpenForTones() const { return m_bSpeakerToneOn; }
    void openHeadsetForTones();
    void closeHeadsetForTones();

private:
    void write(std::initializer_list<std::pair<UnitParameter, uint32_t>> values) const;
    void runFirmwareTable(std::string_view name) const;
    bool isEarpieceInUse() const;  // call audio goes to the handset or the headset
    void connectSpeaker(bool connected) const;
    void connectHeadset(bool connected) const;

    int m_unit = NO_UNIT;
    AudioDevice m_voice = AudioDevice::none;
    bool m_bSpeakerToneOn = false;
    bool m_bHeadsetToneOn = false;
};

// The switches of DSP and codec chip that lead sound to a transducer. It has no lock.
//
// The voice takes one route. Beside it, whichever that is, tones may have one to the speaker and one to the headset.
#pragma once

#include <initializer_list>
#include <string_view>

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/unitLibrary.h"

class AudioRoutes {
public:
    void initialise(int unit);

    // Between the two the outputs are silent, and the transducer's tuning is applied.
    void beginVoiceRoute(AudioDevice device);
    void endVoiceRoute();

    void openSpeakerToTones();
    void closeSpeakerToTones();
    bool isSpeakerOpenToTones() const { return m_bSpeakerToneOn; }
    void openHeadsetToTones();
    void closeHeadsetToTones();

private:
    void write(std::initializer_list<std::pair<UnitParameter, uint32_t>> values) const;
    void runFirmwareTable(std::string_view name) const;
    bool isEarpieceInUse() const;
    void connectSpeaker(bool connected) const;
    void connectHeadset(bool connected) const;

    int m_unit = NO_UNIT;
    AudioDevice m_voice = AudioDevice::none;
    bool m_bSpeakerToneOn = false;
    bool m_bHeadsetToneOn = false;
};

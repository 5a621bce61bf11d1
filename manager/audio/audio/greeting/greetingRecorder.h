// Lets an agent record a greeting and listen to it. Any task may call.
//
// Both use the transducer that is selected: outside of a call, use IAudioAdaptor::HeadsetActiveByDefault() before, and
// HeadsetInactive() afterwards. Each recording or playback runs in a task of its own. Paths are those of the phone's
// file system.
#pragma once

#include <chrono>
#include <string>

enum class AlsaStream { playback, capture };

// `device` is a number for IAudioAdaptor::GetAlsaDevice, which gives the sound device. False: the file cannot be read,
// the device cannot be used, or another playback or a recording goes on.
bool Alsa_Play(int device, const std::string& path);
// Records for `length`, but just under 10 s at most. Also works during a playback. False: the device cannot be used, or
// another recording goes on.
bool Alsa_Record(int device, const std::string& path, std::chrono::seconds length);

void Alsa_Stop(AlsaStream stream);  // does not wait for the end. What has been recorded until then is saved
// After Alsa_Stop() it stays true until the playback has ended or the recording is saved. Wait for that before you
// start another.
bool isAlsaActive(AlsaStream stream);

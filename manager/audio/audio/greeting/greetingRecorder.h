// Lets an agent record a greeting and listen to it, by the transducer that is selected. Any task may call.
//
// There can be one recording or one playback at a time, which runs in a task of its own. Paths are those of the phone's
// file system.
#pragma once

#include <chrono>
#include <string>

enum class AlsaStream { playback, capture };

// Each answers false, and has logged why, when it cannot begin. `device` is the index for IAudioAdaptor::GetAlsaDevice.
bool Alsa_Play(int device, const std::string& path);
bool Alsa_Record(int device, const std::string& path, std::chrono::seconds length);  // just under 10 s at most

void Alsa_Stop(AlsaStream stream);     // returns at once. What has been recorded until then is saved
bool isAlsaActive(AlsaStream stream);  // a recording counts as active until it is saved

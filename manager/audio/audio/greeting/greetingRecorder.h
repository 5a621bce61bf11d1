// Records an agent's greeting, and plays it to the agent. Thread-safe.
//
// Both use the current transducer: outside a call, call IAudioAdaptor::HeadsetActiveByDefault() before, and
// HeadsetInactive() afterwards. A playback that reaches its end outside a call does the latter itself; doing it again
// does no harm. Each recording or playback runs in a task of its own. Paths are those of the phone's file system.
#pragma once

#include <chrono>
#include <string>

enum class AlsaStream { playback, capture };

// `device` is an index for IAudioAdaptor::GetAlsaDevice. Returns false if the file cannot be read, the device is not
// available, or another playback or a recording is running.
bool Alsa_Play(int device, const std::string& path);
// Records for `length`, but just under 10 s at most. Also works during a playback. Returns false if the device is not
// available, or another recording is running.
bool Alsa_Record(int device, const std::string& path, std::chrono::seconds length);

void Alsa_Stop(AlsaStream stream);  // does not block; what has been recorded until then is saved
// Remains true after Alsa_Stop() until the playback has ended or the recording has been saved. Wait for that before
// starting another.
bool isAlsaActive(AlsaStream stream);

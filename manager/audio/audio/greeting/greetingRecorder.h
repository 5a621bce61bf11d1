// Lets an agent record a greeting and listen to it, on the transducer that is selected. Any task may call.
//
// Each runs in a task of its own, one recording or one playback at a time. Paths are those of the phone's file system.
#pragma once

#include <chrono>
#include <string>

enum class AlsaStream { playback, capture };

// False, and logged, when it has not begun.
bool Alsa_Play(int device, const std::string& path);
bool Alsa_Record(int device, const std::string& path, std::chrono::seconds length);  // just under 10 s at most

void Alsa_Stop(AlsaStream stream);     // returns at once. A recording is saved as far as it has come
bool isAlsaActive(AlsaStream stream);  // a recording: until it is saved

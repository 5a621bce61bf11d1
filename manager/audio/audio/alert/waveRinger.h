// Rings with wave files, in the task "tWavPlayer". Thread-safe and non-blocking.
#pragma once

#include <chrono>
#include <optional>

#include "manager/audio/audio/alert/ringTunes.h"

// A ring with neither `continuous` nor `maxDuration` also ends when the user goes off hook.
struct WaveRing {
    std::optional<RingTune> intro;  // played once, before the tune
    RingTune tune = RingTune::first;
    bool continuous = false;  // repeats the tune until waveRingStop(), at most 1000 times; false: plays it once
    std::optional<std::chrono::milliseconds> maxDuration;  // plays only the beginning of the tune
    bool operator==(const WaveRing&) const = default;
};

// Stops another ring. Does nothing if the same continuous ring is already playing.
void waveRingStart(const WaveRing& ring);
void waveRingStop();
bool isWaveRingerStarted();  // a ring is playing, or about to

// Runs the task "tWavPlayer" while it exists. "tAlert" has the only instance.
class WavePlayer {
public:
    WavePlayer();
    ~WavePlayer();
    WavePlayer(const WavePlayer&) = delete;
    WavePlayer& operator=(const WavePlayer&) = delete;

private:
    const int m_player, m_loader;
};

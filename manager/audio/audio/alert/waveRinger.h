// Rings with wave files, in the task "tWavPlayer". Any task may call, and no call waits.
#pragma once

#include <chrono>
#include <optional>

#include "manager/audio/audio/alert/ringTunes.h"

// A ring with neither `continuous` nor `only` also ends when the user goes off hook.
struct WaveRing {
    std::optional<RingTune> burst;  // played once, before the tune
    RingTune tune = RingTune::first;
    bool continuous = false;  // repeats the tune until waveRingStop(), at most 1000 times; false: plays it once
    std::optional<std::chrono::milliseconds> only;  // how much of the tune is played; none: all of it
    bool operator==(const WaveRing&) const = default;
};

void waveRingStart(const WaveRing& ring);  // ends another ring; does nothing if the same continuous ring sounds already
void waveRingStop();
bool isWaveRingerStarted();  // a ring sounds, or is about to

// The task "tWavPlayer" runs while an object of this class exists. "tAlert" has the only one.
class WavePlayer {
public:
    WavePlayer();
    ~WavePlayer();
    WavePlayer(const WavePlayer&) = delete;
    WavePlayer& operator=(const WavePlayer&) = delete;

private:
    const int m_player, m_loader;
};

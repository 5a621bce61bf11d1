// Rings with wave files, in the task "tWavPlayer". Any task may call; none of them waits.
#pragma once

#include <chrono>
#include <optional>

#include "manager/audio/audio/alert/ringTunes.h"

struct WaveRing {
    std::optional<RingTune> burst;  // played once, before the tune
    RingTune tune = RingTune::first;
    bool continuous = false;
    std::optional<std::chrono::milliseconds> only;  // the beginning of the tune
    bool operator==(const WaveRing&) const = default;
};

void waveRingStart(const WaveRing& ring);  // in place of another; the same continuous one just goes on
void waveRingStop();
bool isWaveRingerStarted();

// The player lives as long as this does.
class WavePlayer {
public:
    WavePlayer();
    ~WavePlayer();
    WavePlayer(const WavePlayer&) = delete;
    WavePlayer& operator=(const WavePlayer&) = delete;

private:
    const int m_player, m_loader;
};

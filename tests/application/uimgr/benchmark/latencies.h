// Measures the time of each round of a benchmark with UseManualTime(), and reports the median and the maximum.
#pragma once

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <vector>

class Latencies {
public:
    explicit Latencies(benchmark::State& state) : m_state(state) {}
    ~Latencies() {
        std::ranges::sort(m_seconds);
        m_state.counters["median ms"] = 1000 * m_seconds.at(m_seconds.size() / 2);
        m_state.counters["worst ms"] = 1000 * m_seconds.back();
    }

    void start() { m_start = std::chrono::steady_clock::now(); }
    void stop() {
        m_seconds.push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - m_start).count());
        m_state.SetIterationTime(m_seconds.back());
    }

private:
    benchmark::State& m_state;
    std::chrono::steady_clock::time_point m_start;
    std::vector<double> m_seconds;
};

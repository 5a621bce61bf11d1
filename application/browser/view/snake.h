// The game that a page can bring along: a snake that grows and must not run into anything.
//
// It knows neither display nor clock. Whoever plays it calls step() as often as the settings say, and draws what has
// changed.
#pragma once

#include <bitset>
#include <deque>
#include <random>
#include <vector>

#include "application/browser/deck/wml.h"

class Snake {
public:
    static constexpr int COLUMNS = 100, ROWS = 96;

    enum class State { paused, running, over };
    enum class Cell { empty, wall, block, body, stripe };
    struct Change {
        int x = 0;
        int y = 0;
        Cell cell = Cell::empty;
    };

    Snake(const SnakeSettings& settings, unsigned seed, int bestScore = 0);

    void begin();        // a new game, paused
    void pauseOrPlay();  // after the end it begins anew
    void turn(int dx, int dy) { m_direction = {dx, dy}; }
    void step();

    State state() const { return m_state; }
    int score() const { return m_score; }
    int bestScore() const { return m_bestScore; }
    std::vector<Change> takeChanges();

private:
    struct Place {
        int x = 0;
        int y = 0;
    };

    void set(Place place, Cell cell);
    bool isTaken(Place place) const { return m_taken[place.y * COLUMNS + place.x]; }
    void extendTo(Place place);

    const SnakeSettings m_settings;
    std::mt19937 m_random;
    State m_state = State::paused;
    std::bitset<COLUMNS * ROWS> m_taken;
    std::deque<Place> m_body;  // the head comes last
    Place m_direction{1, 0};
    int m_steps = 0;  // since it last grew
    int m_drawn = 0;  // cells of its body
    int m_score = 1;
    int m_bestScore;
    std::vector<Change> m_changes;
};

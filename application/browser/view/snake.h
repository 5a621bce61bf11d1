// The rules of the snake game, which a page can request. The snake grows, and must not run into anything, nor turn back
// into itself.
//
// The caller calls step() at the speed of the settings, and draws takeChanges().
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
    enum class Cell { empty, wall, block, body, stripe };  // the body has stripes in two colours
    struct Change {
        int x = 0;
        int y = 0;
        Cell cell = Cell::empty;
    };

    Snake(const SnakeSettings& settings, unsigned seed, int bestScore = 0);  // also starts a game

    void start();                                          // starts a new game, which is paused
    void pauseOrPlay();                                    // after the end of a game, starts a new one, which is paused
    void turn(int dx, int dy) { m_direction = {dx, dy}; }  // (1, 0): to the right; (0, 1): down
    void step();  // moves the snake by one cell, or ends the game; has no effect while paused

    State state() const { return m_state; }
    int score() const { return m_score; }  // the length of the snake
    int bestScore() const { return m_bestScore; }
    // Returns the cells that have changed since the last call. The first call returns all that are not empty.
    std::vector<Change> takeChanges();

private:
    struct Position {
        int x = 0;
        int y = 0;
    };

    void set(Position position, Cell cell);
    bool isOccupied(Position position) const { return m_occupied[position.y * COLUMNS + position.x]; }
    void extendTo(Position position);

    const SnakeSettings m_settings;
    std::mt19937 m_random;
    State m_state = State::paused;
    std::bitset<COLUMNS * ROWS> m_occupied;
    std::deque<Position> m_body;  // the head is last
    Position m_direction{1, 0};
    int m_steps = 0;  // since the snake last grew
    int m_drawn = 0;  // number of body cells drawn so far, from which the stripes are made
    int m_score = 1;
    int m_bestScore;
    std::vector<Change> m_changes;
};

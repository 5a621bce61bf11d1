#include "application/browser/view/snake.h"

#include <algorithm>
#include <utility>

Snake::Snake(const SnakeSettings& settings, unsigned seed, int bestScore)
    : m_settings(settings), m_random(seed), m_bestScore(bestScore) {
    start();
}

void Snake::start() {
    constexpr Position START{50, 48};
    m_state = State::paused;
    m_score = 1;
    m_steps = 0;
    m_direction = {1, 0};
    m_body.clear();
    for (int y = 0; y < ROWS; ++y)
        for (int x = 0; x < COLUMNS; ++x) {
            const bool isEdge = x == 0 || y == 0 || x == COLUMNS - 1 || y == ROWS - 1;
            if (isEdge || isOccupied({x, y}))
                set({x, y}, isEdge ? Cell::wall : Cell::empty);
        }
    for (int i = 0; i < m_settings.blocks; ++i) {
        const Position corner{static_cast<int>(m_random() % (COLUMNS - 3)) + 1,
                              static_cast<int>(m_random() % (ROWS - 3)) + 1};
        for (const Position part :
             {corner, Position{corner.x + 1, corner.y}, {corner.x, corner.y + 1}, {corner.x + 1, corner.y + 1}})
            set(part, Cell::block);
    }
    extendTo(START);
}

void Snake::pauseOrPlay() {
    if (m_state == State::over)
        start();
    else
        m_state = m_state == State::running ? State::paused : State::running;
}

void Snake::step() {
    if (m_state != State::running)
        return;
    const Position head = m_body.back();
    const Position next{head.x + m_direction.x, head.y + m_direction.y};
    if (isOccupied(next)) {
        m_state = State::over;
        return;
    }
    extendTo(next);
    if (++m_steps >= m_settings.stepsPerGrowth) {
        m_steps = 0;
        m_bestScore = std::max(m_bestScore, ++m_score);
        return;
    }
    set(m_body.front(), Cell::empty);
    m_body.pop_front();
}

std::vector<Snake::Change> Snake::takeChanges() {
    return std::exchange(m_changes, {});
}

void Snake::set(Position position, Cell cell) {
    m_occupied[position.y * COLUMNS + position.x] = cell != Cell::empty;
    m_changes.push_back({position.x, position.y, cell});
}

void Snake::extendTo(Position position) {
    constexpr int STRIPE = 6;
    set(position, m_drawn++ / STRIPE % 2 == 0 ? Cell::body : Cell::stripe);
    m_body.push_back(position);
}

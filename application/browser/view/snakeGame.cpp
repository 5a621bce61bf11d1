#include "application/browser/view/snakeGame.h"

#include <algorithm>
#include <cstdio>

#include "application/uimgr/services/alertTones.h"
#include "core/keys/keyCodes.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/topLine.h"
#include "core/text/widenedText.h"

namespace {

constexpr uint32_t BACKGROUND = 0x000000;
constexpr const char* HOW_TO_PLAY = "Press (*) to play or (#) to quit";

int colourOf(Snake::Cell cell) {
    constexpr int WALL = 10, BLOCK = 11, EMPTY = 3, BODY = 15, STRIPE = 9;
    switch (cell) {
        case Snake::Cell::wall:
            return WALL;
        case Snake::Cell::block:
            return BLOCK;
        case Snake::Cell::body:
            return BODY;
        case Snake::Cell::stripe:
            return STRIPE;
        default:
            return EMPTY;
    }
}

std::string scoreText(const char* name, int score) {
    char text[32];
    std::snprintf(text, sizeof text, "%s: %04d", name, score);
    return text;
}

}  // namespace

SnakeGame::SnakeGame(CWebPanel& panel, const SnakeSettings& settings, int bestScore)
    : m_panel(panel), m_settings(settings), m_snake(settings, std::random_device()(), bestScore) {
    m_panel.setSubTitle(nullptr, true);
    m_panel.deleteSoftKeys(true);
    ClearScreenArea(BACKGROUND);
    show();
    showText(HOW_TO_PLAY);
}

SnakeGame::~SnakeGame() {
    showText("");
}

void SnakeGame::handle(int key) {
    switch (key) {
        case KEY_NUM_2:
        case KEY_NavUp:
            return m_snake.turn(0, -1);
        case KEY_NUM_8:
        case KEY_NavDown:
            return m_snake.turn(0, 1);
        case KEY_NUM_4:
        case KEY_NavLeft:
            return m_snake.turn(-1, 0);
        case KEY_NUM_6:
        case KEY_NavRight:
            return m_snake.turn(1, 0);
        case KEY_Star:
            tAlert_send(ALERT_CLICK);
            m_snake.pauseOrPlay();
            show();
            if (m_snake.state() == Snake::State::paused)
                return showText(HOW_TO_PLAY);
            step();
    }
}

// The timer runs only while the snake moves.
void SnakeGame::step() {
    const int score = m_snake.score();
    m_snake.step();
    show();
    if (m_snake.state() == Snake::State::over) {
        tAlert_send(ALERT_ERROR_TONE);
        return showText(scoreText("Score", m_snake.score()) + "          " +
                        scoreText("Best Score", m_snake.bestScore()) + "  " + HOW_TO_PLAY);
    }
    if (m_snake.score() != score)
        showScore();
    if (m_snake.state() == Snake::State::running)
        m_timer.start(m_settings.hundredthsPerStep * 10ms, TASK_WBMONITOR, SNAKE_STEP);
}

// Shows the score when the snake has grown for the first time, and then every fifth time.
void SnakeGame::showScore() {
    constexpr int GROWTHS = 5;
    if (m_growths++ % GROWTHS == 0)
        showText(scoreText("Score", m_snake.score()) + "          " + scoreText("Best Score", m_snake.bestScore()));
}

void SnakeGame::show() {
    constexpr int LEFT = 110, TOP = 27, LINES = 12;
    for (const Snake::Change& change : m_snake.takeChanges())
        SetDrawColor(change.x + LEFT, change.y + TOP, colourOf(change.cell));
    m_panel.setScrollPosition(0, LINES);
}

void SnakeGame::showText(const std::string& text) {
    sendToTask(TASK_TOPLINE, TOP_LINE_BROWSER_TITLE, {.text = widened(text)});
}

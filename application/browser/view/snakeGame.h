// Plays the snake game (snake.h) on the browser's page. "*" starts and pauses it. The arrows, or the keys 2, 4, 6 and
// 8, turn the snake.
#pragma once

#include <string>

#include "application/browser/view/snake.h"
#include "core/messages/messageKind.h"
#include "core/timers/messageTimer.h"
#include "manager/graphics/panel/webPanel.h"

inline constexpr MessageKind<> SNAKE_STEP{1004};  // to "tWBMonitor", which then calls step()

class SnakeGame {
public:
    SnakeGame(CWebPanel& panel, const SnakeSettings& settings, int bestScore);
    ~SnakeGame();  // the board stays on the display until the caller draws the page again
    SnakeGame(const SnakeGame&) = delete;
    SnakeGame& operator=(const SnakeGame&) = delete;

    void handle(int key);  // a key code (keyCodes.h); the caller handles "#", which ends the game
    void step();
    int bestScore() const { return m_snake.bestScore(); }

private:
    void show();
    void showText(const std::string& text);
    void showScore();

    CWebPanel& m_panel;
    const SnakeSettings m_settings;
    Snake m_snake;
    int m_growths = 0;  // how often the snake has grown
    MessageTimer m_timer;
};

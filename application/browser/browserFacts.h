// What others ask of the browser, from any task.
#pragma once

#include <atomic>

// The card that is shown takes the dial pad also while the phone is off hook.
inline std::atomic<bool> dialPadBelongsToCard{false};
inline bool browserTakesDialKeys() {
    return dialPadBelongsToCard;
}

inline std::atomic<bool> pushedPageIsShown{false};

bool authScrnIsActive();                 // the user is being asked who he is
void wb_cancel_and_clear_credentials();  // another user comes

void answerBrowserQuestions();

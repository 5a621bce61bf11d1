// What other parts of the phone ask of the browser. Any task may call.
#pragma once

#include <atomic>

// True: the page in front gets the dial keys, even while the phone is off hook.
inline std::atomic<bool> dialPadBelongsToCard{false};
inline bool browserTakesDialKeys() {
    return dialPadBelongsToCard;
}

inline std::atomic<bool> pushedPageIsShown{false};  // a page that a server has pushed is in front

bool authScrnIsActive();                 // a server or proxy asks the user for a login
void wb_cancel_and_clear_credentials();  // forgets these logins, since the phone gets another user

void answerBrowserQuestions();

// By this message the push service has the browser show a page that a server has pushed.
//
//     sendToTask(TASK_WBMONITOR, SHOW_PAGE, {.url = href, .isBarge = true, .answerQueue = inbox.queue(), .seed = 7});
//
// The browser waits until a page that the user loads has come. Then it fetches the pushed page, and asks the UI manager
// whether it may interrupt the user. If so, the browser plays the tones and comes to the front. If the UI manager
// defers the page, because of a call or a text that the user is entering, the browser keeps it for later. The push
// fails if a server or proxy wants a login that the phone does not know. A POST gives the server no login at all. At a
// log-off all pushes are dropped.
#pragma once

#include <string>

#include "core/messages/messageKind.h"

struct ShowPage {
    std::string url;
    std::string postFields;  // "name=value&name=value", escaped. Without isPosted they are added to the address.
    bool isPosted = false;   // by an HTTP POST
    // Whether the phone may follow a redirect to this address; null: it may follow all.
    bool (*mayBeSentTo)(const std::string& url) = nullptr;
    bool isBarge = false;  // the server wants the page to interrupt whatever is going on
    int alertTones = 0;    // how many tones announce the page
    int answerQueue = 0;   // gets PUSHED_PAGE_ENDED; 0: nobody does
    int seed = 0;          // comes back in the answer
};
inline constexpr MessageKind<ShowPage> SHOW_PAGE{1001};  // to "tWBMonitor"

enum class PushedPageEnd {
    shown,
    deferred,  // the browser keeps the page, but does not come to the front. The user may never see the page
    refused,   // the UI manager does not allow the interruption, or could not be asked
    failed,    // the page could not be fetched or read
    dropped,   // the user has logged off, or too many pushes wait already
};

struct PushedPageAnswer {
    int seed = 0;
    PushedPageEnd end = PushedPageEnd::failed;
    int httpStatus = 0;  // 0: no whole answer has come, or the push was dropped
};
// To "tWBPush": the one answer to a SHOW_PAGE with an answerQueue.
inline constexpr MessageKind<PushedPageAnswer> PUSHED_PAGE_ENDED{SHOW_PAGE.type, 1};

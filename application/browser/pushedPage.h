// The message with which the push service makes the browser show a pushed page.
//
//     sendToTask(TASK_WBMONITOR, SHOW_PAGE, {.url = href, .isBarge = true, .resultQueue = inbox.queue(), .seed = 7});
//
// If the user is loading a page, the browser waits until it has arrived. Then it fetches the pushed page, and asks the
// UI manager whether it may interrupt the user. If so, it plays the tones and requests the focus. If the UI manager
// defers the page, because of a call or because the user is entering text, the browser keeps it for later.
//
// The push fails if a server or proxy requires a login that the phone does not know. With a POST, the phone sends no
// login to the server. A log-off drops all pushes.
#pragma once

#include <string>

#include "core/messages/messageKind.h"

struct ShowPage {
    std::string url;
    std::string postFields;  // "name=value&name=value", escaped; appended to the URL unless isPosted
    bool isPosted = false;   // fetched with an HTTP POST
    // Returns whether the phone may follow a redirect to this URL; nullptr allows all.
    bool (*isRedirectAllowed)(const std::string& url) = nullptr;
    bool isBarge = false;  // the server wants to interrupt whatever the user is doing
    int alertTones = 0;    // number of tones that announce the page
    int resultQueue = 0;   // receives PUSHED_PAGE_ENDED; 0 if nobody does
    int seed = 0;          // returned in PUSHED_PAGE_ENDED
};
inline constexpr MessageKind<ShowPage> SHOW_PAGE{1001};  // to "tWBMonitor"

enum class PushedPageStatus {
    shown,
    deferred,  // the browser keeps the page without requesting the focus; the user may never see it
    refused,   // the UI manager does not allow the interruption, or could not be asked
    failed,    // the page could not be fetched or parsed
    dropped,   // the user has logged off, or too many pushes are already waiting
};

struct PushedPageResult {
    int seed = 0;
    PushedPageStatus status = PushedPageStatus::failed;
    int httpStatus = 0;  // 0 if there was no complete response, or the push was dropped
};
// To "tWBPush": the result of a SHOW_PAGE with a resultQueue, sent exactly once.
inline constexpr MessageKind<PushedPageResult> PUSHED_PAGE_ENDED{SHOW_PAGE.type, 1};

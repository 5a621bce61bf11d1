// How the push service has a page shown.
//
//     sendToTask(TASK_WBMONITOR, SHOW_PAGE, {.url = href, .isBarge = true, .answerQueue = inbox.queue(), .seed = 7});
//
// The browser fetches it as soon as the user's own load has ended. It asks the UI manager by itself whether the page
// may be shown, plays the tones and brings itself to the front, or keeps the page until the user opens the browser. A
// login that a server or proxy asks for ends the push. When the user logs off, pages that are under way are dropped.
#pragma once

#include <string>

#include "core/messages/messageKind.h"

struct ShowPage {
    std::string url;
    std::string postFields;  // "name=value&name=value", escaped; part of the address unless posted
    bool isPosted = false;
    bool (*mayBeSentTo)(const std::string& url) = nullptr;  // each address that servers send the phone on to; null: any
    bool isBarge = false;
    int alertTones = 0;
    int answerQueue = 0;  // who hears how it ended, or 0
    int seed = 0;         // comes back in the answer
};
inline constexpr MessageKind<ShowPage> SHOW_PAGE{1001};  // to "tWBMonitor"

enum class PushedPageEnd {
    shown,
    deferred,  // the user finds it when he opens the browser
    refused,   // by the UI manager: he must not be disturbed now
    failed,    // not fetched, or no page
    dropped,   // the user has left, or another push came first
};

struct PushedPageAnswer {
    int seed = 0;
    PushedPageEnd end = PushedPageEnd::failed;
    int httpStatus = 0;  // 0 without an answer from the server
};
// To "tWBPush" by `answerQueue`, once for each SHOW_PAGE.
inline constexpr MessageKind<PushedPageAnswer> PUSHED_PAGE_ENDED{SHOW_PAGE.type, 1};

// Asks the UI manager whether a push may interrupt the user, and waits for the reply. A push is unsolicited content
// from a server. There are two functions because a push is checked twice: when it is announced, and when its content
// has been loaded.
//
// Do not call from "tUIMgr" or while holding a lock. `barge`: the server wants to interrupt even a call. Then only
// PUSHCAP, a password entry or the craft menu can prevent the push. The results:
//   granted       the push may interrupt the user now
//   deferred      the user is in a call or typing, or a call is ringing. Accept a page: it can wait in the browser.
//                 Refuse a text when it is announced, but show it if it has already been loaded.
//   rejected      a call needs the audio, the user is entering a password for a web page, or the craft menu is open.
//                 Always returned for PushType::subscribe, which interrupts nobody and needs no admission.
//   disabled      the setting PUSHCAP forbids this type of push, or permits it only with `barge`
//   std::nullopt  the UI manager could not be asked, or has not replied within three seconds
#pragma once

#include <optional>

#include "core/messages/to/uiManager.h"

// Call when a server announces a push, before loading the content.
std::optional<PushAdmission> websPushStateHandler(PushType pushType, bool barge);
// Call when the content has been loaded and before showing or playing it, since the user may be busy by then.
std::optional<PushAdmission> WBPushStateHandler(PushType pushType, bool barge);

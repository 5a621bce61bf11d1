// What a push server is told.
#pragma once

#include <string>
#include <string_view>

// Those that the phone sends; pushAnswer.cpp has the whole table.
enum PushStatusCode {
    NO_PUSH_STATUS = 0,
    PUSH_ACCEPTED = 200,
    PUSHES_DISABLED = 201,
    PUSH_ABORTED = 202,
    DISPLAY_PUSH_DEFERRED = 204,
    PUSH_REJECTED = 205,
    AUDIO_PUSH_REJECTED = 208,
    RTP_PORT_TAKEN = 209,
    PUSH_INVALID = 301,
    PUSH_NOT_WELL_FORMED = 302,
    PUSH_WITHOUT_ELEMENT = 303,
    POST_WITHOUT_FIELDS = 306,
    PUSH_TOO_LARGE = 307,
    MULTICAST_WITHOUT_PORT = 310,
    MULTICAST_WITHOUT_GROUP = 311,
    RTP_PORT_TOO_LOW = 312,
    RTP_PORT_TOO_HIGH = 313,
    GROUP_OUT_OF_RANGE = 314,
    PUSHER_NOT_TRUSTED = 402,
    NO_SUCH_PUSH_SERVICE = 501,
    SUBSCRIBED_LATELY = 503,
};

enum class HttpAnswer { ok, moved, badRequest, forbidden, lengthRequired };

struct PushAnswer {
    HttpAnswer http = HttpAnswer::ok;
    PushStatusCode push = NO_PUSH_STATUS;  // none: an ordinary page about the error

    bool operator==(const PushAnswer&) const = default;
};

std::string_view websGetPushStatusText(PushStatusCode status);  // empty for none

// Head and body, as HTML or WML. The connection is to be closed behind it.
std::string answerText(const PushAnswer& answer, bool asWml);

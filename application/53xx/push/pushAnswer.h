// How the phone answers a push server.
#pragma once

#include <string>
#include <string_view>

// The statuses that the phone sends. pushAnswer.cpp has their texts, and all others that push servers know.
enum PushStatusCode {
    NO_PUSH_STATUS = 0,
    PUSH_ACCEPTED = 200,
    PUSHES_DISABLED = 201,
    PUSH_ABORTED = 202,           // the phone could not decide in time
    DISPLAY_PUSH_DEFERRED = 204,  // the page shows once the user has finished
    PUSH_REJECTED = 205,          // the user must not be disturbed now
    AUDIO_PUSH_REJECTED = 208,    // the same, for audio
    RTP_PORT_TAKEN = 209,         // the phone cannot listen on the port that the push names
    PUSH_INVALID = 301,           // the document is no XML, or has a value that means nothing
    PUSH_NOT_WELL_FORMED = 302,   // the document is broken XML
    PUSH_WITHOUT_ELEMENT = 303,   // the document is empty
    POST_WITHOUT_FIELDS = 306,
    PUSH_TOO_LARGE = 307,
    MULTICAST_WITHOUT_PORT = 310,
    MULTICAST_WITHOUT_GROUP = 311,
    RTP_PORT_TOO_LOW = 312,
    RTP_PORT_TOO_HIGH = 313,
    GROUP_OUT_OF_RANGE = 314,
    PUSHER_NOT_TRUSTED = 402,  // the content does not lie on a server of TPSLIST
    NO_SUCH_PUSH_SERVICE = 501,
    SUBSCRIBED_LATELY = 503,  // a push has made the phone subscribe less than a minute ago
};

// The status of the HTTP answer. moved: the page is at /home.asp.
enum class HttpAnswer { ok, moved, badRequest, forbidden, lengthRequired };

struct PushAnswer {
    HttpAnswer http = HttpAnswer::ok;
    PushStatusCode push = NO_PUSH_STATUS;  // without one the answer is an ordinary page about `http`

    bool operator==(const PushAnswer&) const = default;
};

std::string_view websGetPushStatusText(PushStatusCode status);  // empty for NO_PUSH_STATUS

// The whole HTTP answer, with a page in WML or HTML. The caller closes the connection after it.
std::string answerText(const PushAnswer& answer, bool asWml);

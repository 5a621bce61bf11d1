// How the phone answers a push server.
#pragma once

#include <string>
#include <string_view>

// The statuses that the phone sends. pushAnswer.cpp has their texts, and all others that push servers know.
enum PushStatusCode {
    NO_PUSH_STATUS = 0,
    PUSH_ACCEPTED = 200,
    PUSHES_DISABLED = 201,        // the setting PUSHCAP does not allow such a push
    PUSH_ABORTED = 202,           // the phone could not decide in time
    DISPLAY_PUSH_DEFERRED = 204,  // the page must not interrupt a call or the user's typing, and waits in the browser
    PUSH_REJECTED = 205,          // the user must not be disturbed now by a page, a text or a multicast
    AUDIO_PUSH_REJECTED = 208,    // the user must not be disturbed now by audio other than a multicast
    RTP_PORT_TAKEN = 209,         // the phone cannot listen on the port that the push names
    PUSH_INVALID = 301,           // no document, one that is no XML at all, or one with an unknown value
    PUSH_NOT_WELL_FORMED = 302,   // the document is XML with a fault
    PUSH_WITHOUT_ELEMENT = 303,   // the document has no element, or is cut off outside of a tag
    POST_WITHOUT_FIELDS = 306,    // the phone is to ask for the content by POST, but no field has a value
    PUSH_TOO_LARGE = 307,         // the posted form has more than 5024 octets
    MULTICAST_WITHOUT_PORT = 310,
    MULTICAST_WITHOUT_GROUP = 311,  // the document names no group, or one that is no IPv4 address
    RTP_PORT_TOO_LOW = 312,         // below 10001
    RTP_PORT_TOO_HIGH = 313,        // above 65535
    GROUP_OUT_OF_RANGE = 314,       // the multicast group does not begin with 239
    CONTENT_NOT_TRUSTED = 402,      // TPSLIST does not admit the address of the content
    NO_SUCH_PUSH_SERVICE = 501,     // the post went to another form than /forms/push, such as /forms/page
    SUBSCRIBED_LATELY = 503,        // an earlier push has made the phone subscribe less than a minute ago
};

// The status of the HTTP answer. moved: a post to "/" is sent on to /home.asp.
enum class HttpAnswer { ok, moved, badRequest, forbidden, lengthRequired };

struct PushAnswer {
    HttpAnswer http = HttpAnswer::ok;
    PushStatusCode push = NO_PUSH_STATUS;  // without one the answer is an ordinary page about `http`

    bool operator==(const PushAnswer&) const = default;
};

std::string_view websGetPushStatusText(PushStatusCode status);  // empty for NO_PUSH_STATUS

// The whole HTTP answer, with a page in HTML. `asWml`: a page about a push status is in WML. The caller closes the
// connection after it.
std::string answerText(const PushAnswer& answer, bool asWml);

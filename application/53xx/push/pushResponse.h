// The phone's HTTP response to a push server.
#pragma once

#include <string>
#include <string_view>

// The status codes that the phone sends. Their texts, and further codes known to push servers, are in pushResponse.cpp.
enum PushStatusCode {
    NO_PUSH_STATUS = 0,  // for a response that has only an HTTP status
    PUSH_ACCEPTED = 200,
    PUSHES_DISABLED = 201,        // the setting PUSHCAP does not allow this type of push
    PUSH_ABORTED = 202,           // the UI manager did not decide in time
    DISPLAY_PUSH_DEFERRED = 204,  // a page that must not interrupt a call or the user's typing waits in the browser
    PUSH_REJECTED = 205,          // a page, a text or a multicast must not disturb the user now
    AUDIO_PUSH_REJECTED = 208,    // other audio must not disturb the user now
    RTP_PORT_TAKEN = 209,         // the phone cannot listen on the requested port
    PUSH_INVALID = 301,           // the document is missing, is not XML, or contains an unknown value
    PUSH_NOT_WELL_FORMED = 302,   // the document is malformed XML
    PUSH_WITHOUT_ELEMENT = 303,   // the document has no element, or is truncated outside a tag
    POST_WITHOUT_FIELDS = 306,    // the content is to be requested by POST, but no field has a value
    PUSH_TOO_LARGE = 307,         // the posted form is longer than 5024 bytes
    MULTICAST_WITHOUT_PORT = 310,
    MULTICAST_WITHOUT_GROUP = 311,  // the multicast group is missing or not an IPv4 address
    RTP_PORT_TOO_LOW = 312,         // below 10001
    RTP_PORT_TOO_HIGH = 313,        // above 65535
    GROUP_OUT_OF_RANGE = 314,       // the multicast group is not in 239.0.0.0/8
    CONTENT_NOT_TRUSTED = 402,      // TPSLIST does not allow the URL of the content
    NO_SUCH_PUSH_SERVICE = 501,     // the request was for a form other than /forms/push, such as /forms/page
    SUBSCRIBED_RECENTLY = 503,      // an earlier push caused a subscription less than a minute ago
};

// The HTTP status. moved: a request for "/" is redirected to /home.asp.
enum class PushHttpStatus { ok, moved, badRequest, forbidden, lengthRequired };

struct PushResponse {
    PushHttpStatus http = PushHttpStatus::ok;
    PushStatusCode push = NO_PUSH_STATUS;  // NO_PUSH_STATUS: the response is a plain page about `http`

    bool operator==(const PushResponse&) const = default;
};

std::string_view websGetPushStatusText(PushStatusCode status);  // empty for NO_PUSH_STATUS

// Returns the complete HTTP response, with an HTML page. `asWml`: a page about a push status is in WML instead. The
// caller must close the connection afterwards.
std::string responseText(const PushResponse& response, bool asWml);

// Sends one HTTP/1.0 request and receives its reply, for SCEP and OCSP. These cannot use the phone's HTTP client
// (manager/provisioning/http/), because that client needs them to check certificates.
#pragma once

#include <optional>
#include <string>

#include "platform/network/tlsOptions.h"
#include "platform/tasks/deadline.h"

struct HttpTarget {
    std::string host;
    uint16_t port = 0;
    std::optional<TlsOptions> tls;  // none: without TLS
};

struct HttpReply {
    int status = 0;
    std::string head;  // the status line and the headers
    std::string body;
};

struct HttpLimits {
    std::chrono::seconds eachWait;  // for the connection, and for each further part of the reply
    Deadline end;                   // for request and reply together
    size_t longestReply;            // in bytes, with its head
    // Tells when the reply is complete. It also ends when the server closes the connection, or when nothing more comes
    // in time: a reply that was cut off counts like a whole one.
    bool (*isComplete)(const HttpReply&) = nullptr;
};

// The first two lines of a request, with `methodAndPath` like "GET /path", and the host of `url` in the "Host" line.
// The caller adds other headers, and the empty line.
std::string requestHead(const std::string& methodAndPath, std::string_view url);

// None: no reply has come, its head was cut off, or it is too long.
std::optional<HttpReply> HTTPDialogue(const HttpTarget& target, std::string_view request, const HttpLimits& limits);

std::optional<HttpReply> retrievePayload(std::string_view reply);  // splits a reply; none: its head is not complete

// True when a text from outside may stand in a request line: it is empty, or printable ASCII without blanks.
bool fitsRequestLine(std::string_view text);

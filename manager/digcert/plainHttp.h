// A minimal HTTP/1.0 client for SCEP and OCSP. These cannot use the phone's HTTP client (manager/provisioning/http/),
// which itself needs them to check certificates.
#pragma once

#include <optional>
#include <string>

#include "platform/network/tlsOptions.h"
#include "platform/tasks/deadline.h"

struct HttpTarget {
    std::string host;
    uint16_t port = 0;
    std::optional<TlsOptions> tls;  // std::nullopt for plain HTTP
};

struct HttpReply {
    int status = 0;
    std::string head;  // the status line and the header fields
    std::string body;
};

struct HttpLimits {
    std::chrono::seconds idleTimeout;  // for connecting, and for each part of the reply
    Deadline deadline;                 // for request and reply together
    size_t maxReplySize;               // in bytes, including its head
    // Returns whether the reply is complete. The reply also ends when the server closes the connection or sends nothing
    // more for `idleTimeout`, so a truncated reply is returned like a complete one.
    bool (*isComplete)(const HttpReply&) = nullptr;
};

// Returns the first two lines of a request. `methodAndPath` is like "GET /path", and the host of `url` is put into the
// "Host" line. The caller appends other header fields and the empty line.
std::string requestHead(const std::string& methodAndPath, std::string_view url);

// Sends a request and blocks until its reply has arrived. Returns std::nullopt if there is no reply, its head is
// truncated, or it is too long.
std::optional<HttpReply> HTTPDialogue(const HttpTarget& target, std::string_view request, const HttpLimits& limits);

// Splits a reply. Returns std::nullopt if its head is incomplete.
std::optional<HttpReply> retrievePayload(std::string_view reply);

// Returns whether it is safe to put this text into a request line: it has only printable ASCII characters, no spaces.
bool fitsRequestLine(std::string_view text);

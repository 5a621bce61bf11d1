// One request and its reply in HTTP/1.0, as enrolment and revocation checks speak it.
//
// They cannot use the phone's HTTP client, which asks them whom to trust.
#pragma once

#include <optional>
#include <string>

#include "platform/network/tlsOptions.h"
#include "platform/tasks/deadline.h"

struct HttpTarget {
    std::string host;
    uint16_t port = 0;
    std::optional<TlsOptions> tls;
};

struct HttpReply {
    int status = 0;
    std::string head;  // the status line and the headers
    std::string body;
};

struct HttpLimits {
    std::chrono::seconds eachWait;
    Deadline end;  // of the whole dialogue
    size_t longestReply;
    bool (*isWhole)(const HttpReply&) = nullptr;  // else the reply ends with the connection, or with a wait in vain
};

// "GET /path HTTP/1.0" and the "Host" line for that URL, by which servers of one address are told apart.
std::string requestHead(const std::string& methodAndPath, std::string_view url);

std::optional<HttpReply> HTTPDialogue(const HttpTarget& target, std::string_view request, const HttpLimits& limits);

std::optional<HttpReply> retrievePayload(std::string_view reply);  // none until the head is whole

// Whether a text from outside may stand in a request line.
bool fitsRequestLine(std::string_view text);

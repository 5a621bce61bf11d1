// The messages by which a phone downloads the configuration of its tunnel from a gateway (see clientConfiguration.h).
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/octets/octetReader.h"

// A message of the gateway. The gateway speaks first.
struct CcdMessage {
    enum class Kind {
        notice,           // a text for the user; the phone answers with its request
        passwordRequest,  // the phone answers with its request, and a password that the user has typed
        status,           // `reason` tells whether it is a refusal
        policy,           // the configuration of the tunnel
        list,             // comes instead of a policy; the phone ends the download
        end,              // everything has been sent
        unknown,          // the phone ignores it
    };
    Kind kind = Kind::unknown;
    uint8_t id = 0;               // the phone's request repeats it
    uint8_t reason = 0;           // with `status`: one of REFUSALS in clientConfiguration.cpp, or no refusal
    std::string text;             // with `notice`; not shown, but may hold a script (scriptIn in clientConfiguration.h)
    std::vector<uint8_t> policy;  // with `policy`; ccdPolicy.h reads it
};

// To receive a message, first read CCD_HEADER octets. Then ccdLength tells how many the whole message has.
constexpr size_t CCD_HEADER = 11;
std::optional<size_t> ccdLength(OctetView header);            // none: this does not begin such a message
std::optional<CcdMessage> readCcdMessage(OctetView message);  // none: it is no such message

struct CcdLogin {
    std::string user;
    std::string password;
    std::array<uint8_t, 6> phoneMac{};
};
// The phone's request for the configuration. `answeredId` is the id of the gateway's message that it answers.
std::vector<uint8_t> ccdRequest(const CcdLogin& login, uint8_t answeredId);

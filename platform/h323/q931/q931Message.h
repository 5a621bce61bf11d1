// A call signalling message of H.225.0: a Q.931 message with the H.323 part in its user-user element.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "platform/h323/messages/h225.h"

enum class Q931Type : std::uint8_t {
    ALERTING = 0x01,
    CALL_PROCEEDING = 0x02,
    PROGRESS = 0x03,
    SETUP = 0x05,
    CONNECT = 0x07,
    CONNECT_ACKNOWLEDGE = 0x0F,
    RELEASE_COMPLETE = 0x5A,
    FACILITY = 0x62,
    INFORMATION = 0x7B,
};

// Some information elements, by their numbers in Q.931. A message may have others.
enum class Q931Element : std::uint8_t {
    BEARER_CAPABILITY = 0x04,
    CAUSE = 0x08,
    DISPLAY = 0x28,
};

struct Q931InformationElement {
    Q931Element element;
    std::vector<std::uint8_t> content;
};

struct Q931Message {
    std::uint16_t callReference = 0;                            // 15 bits
    bool fromCalledSide = false;                                // the call reference flag
    Q931Type type{};                                            // may have a value that is not listed above
    std::vector<Q931InformationElement> elements;               // without the user-user element
    std::optional<h225::H323_UserInformation> userInformation;  // the H.323 part
};

// Returns the content of the first element of this type, or nullptr if there is none.
const std::vector<std::uint8_t>* q931_get_ie(Q931Element element, const Q931Message& message);

// Returns the content of the first element of this type for modification. Adds an empty element if there is none.
std::vector<std::uint8_t>& q931_alloc_ie(Q931Element element, Q931Message& message);

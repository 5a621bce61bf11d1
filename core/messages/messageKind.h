// A kind of message: its two numbers, and the type of what it carries.
//
//     inline constexpr MessageKind<KeyMsg> KEY_PRESSED{mtBUTTON, stPRESS};
//
// The content may be of any copyable type. Kinds and their structs stand in a header of their receiver; where senders
// lie below the receiver, that header is in core/messages/to/. New kinds of a receiver count up from 1001;
// tools/check-messages refuses a number that it has already.
#pragma once

#include <cstdint>

struct TaskMsgHeader {
    int32_t nType = 0;
    int32_t nSubType = 0;
    int32_t nTaskID = 0;  // the sending task; 0 from a timer routine
};

struct NoContent {};

template <typename Carried = NoContent>
struct MessageKind {
    using Content = Carried;

    int32_t type;
    int32_t subType = 0;

    bool operator==(const MessageKind&) const = default;
};

// For a parameter whose type the kind decides, so that it can be given in braces.
template <typename Carried>
using ContentOf = typename MessageKind<Carried>::Content;

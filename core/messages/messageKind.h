// A kind of message: its two numbers, and the type of what it carries.
//
//     inline constexpr MessageKind<KeyMsg> KEY_PRESSED{mtBUTTON, stPRESS};
//
// The content may be of any copyable type. A kind and its struct stand in a header of the receiving task, or in
// core/messages/to/ if a sender lies in a lower folder (tools/layers). The comment above the kinds says who gets them,
// such as: to "tPhone". New kinds of a receiver get the next `type` from 1001 on. tools/check-messages refuses a kind
// without a receiver, and numbers that the receiver already has.
#pragma once

#include <cstdint>

struct TaskMsgHeader {
    int32_t nType = 0;
    int32_t nSubType = 0;
    int32_t nTaskID = 0;  // the id of the task that made the message, or started its timer; 0: no task did
};

struct NoContent {};

template <typename Carried = NoContent>
struct MessageKind {
    using Content = Carried;

    int32_t type;
    int32_t subType = 0;

    bool operator==(const MessageKind&) const = default;
};

// Functions take the content of a kind as a parameter of this type, so that callers can write it in braces.
template <typename Carried>
using ContentOf = typename MessageKind<Carried>::Content;

// A kind of message: its two numbers, and the type of its content, which can be any copyable type.
//
//     inline constexpr MessageKind<KeyMsg> KEY_PRESSED{mtBUTTON, stPRESS};
//
// Declare a kind and its struct in a header of the receiving task, or in core/messages/to/ if a sender is in a lower
// folder (tools/layers). The comment above the kinds names the receiver, for example: to "tPhone". New kinds get the
// receiver's next free `type` from 1001 on. tools/check-messages rejects a kind without a receiver, and numbers that
// the receiver already uses.
#pragma once

#include <cstdint>

struct TaskMsgHeader {
    int32_t nType = 0;
    int32_t nSubType = 0;
    int32_t nTaskID = 0;  // the task that created the message or started its timer; 0 if no task did
};

struct NoContent {};

template <typename Carried = NoContent>
struct MessageKind {
    using Content = Carried;

    int32_t type;
    int32_t subType = 0;

    bool operator==(const MessageKind&) const = default;
};

// A parameter type for the content of a kind. It is not deduced, so callers can pass the content in braces.
template <typename Carried>
using ContentOf = typename MessageKind<Carried>::Content;

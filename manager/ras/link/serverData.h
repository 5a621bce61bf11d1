// Data from the call server on the signalling channel: frames of stimuli, and requests such as LoginInfoUpdate.
#pragma once

#include <string>
#include <variant>
#include <vector>

#include "manager/ras/h235/cryptoSession.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

struct ServerData {
    std::vector<std::vector<uint8_t>> frames;            // of stimuli, for "tPParse"
    std::optional<nsd::NonStandardDataMessage> request;  // the first one; the data after it are ignored
    const char* refusal = nullptr;                       // why the phone ignores the rest of the message, or nullptr
};

// Parses and decrypts a message. `session` may be nullptr. If it has keys, unencrypted stimuli are refused, but
// unencrypted requests are accepted.
ServerData readServerData(const h225::H323_UU_PDU& pdu, const ICryptoSession* session);

// Parses a message, passes the frames to "tPParse" and executes the request. If the queue of that task is full, waits
// up to five seconds for each frame, and then drops it. The caller must not hold a lock.
void processInfoMsg(const h225::H323_UU_PDU& pdu, const ICryptoSession* session);

// What the call server sends on the signalling channel: frames of stimuli, and requests such as LoginInfoUpdate.
#pragma once

#include <string>
#include <variant>
#include <vector>

#include "manager/ras/h235/cryptoSession.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

struct ServerData {
    std::vector<std::vector<uint8_t>> frames;            // of stimuli, for "tPParse"
    std::optional<nsd::NonStandardDataMessage> request;  // one at most: what follows it in the message is not read
    const char* refusal = nullptr;  // why the phone refuses the rest of the message; null: it does not
};

// Reads and decrypts a message. The session may be null. If it has keys, stimuli that are not encrypted are refused,
// but requests are taken.
ServerData readServerData(const h225::H323_UU_PDU& pdu, const ICryptoSession* session);

// Reads a message, hands the frames to "tPParse" and carries the request out. Each frame waits up to
// five seconds for room in the queue of that task, and is otherwise lost. The caller must hold no lock.
void processInfoMsg(const h225::H323_UU_PDU& pdu, const ICryptoSession* session);

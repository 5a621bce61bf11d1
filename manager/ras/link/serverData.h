// What the call server sends in Information messages: stimuli for "tPParse", changes to the login, and requests.
#pragma once

#include <string>
#include <variant>
#include <vector>

#include "manager/ras/h235/cryptoSession.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/nsd.h"

struct ServerData {
    std::vector<std::vector<uint8_t>> frames;
    std::optional<nsd::NonStandardDataMessage> request;  // nothing behind it is read
    const char* refusal = nullptr;                       // why the rest was not read
};

// Decrypts what needs it. Under a key-exchange session stimuli in the clear are refused. The session may be null.
ServerData readServerData(const h225::H323_UU_PDU& pdu, const ICryptoSession* session);

// Under no lock.
void processInfoMsg(const h225::H323_UU_PDU& pdu, const ICryptoSession* session);

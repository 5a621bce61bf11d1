// Admission requests (ARQ): the phone asks its call server to open the signalling connection. Only servers with "TTS"
// (README.md) do that. ChannelRecovery decides when to ask, and handles the answer or its absence.
#pragma once

#include <vector>

#include "core/net/ipAddress.h"
#include "platform/h323/messages/h225.h"

struct RasEndpoint;

class Admission {
public:
    explicit Admission(RasEndpoint& ras) : m_ras(ras) {}

    // Sends the request to all these addresses of the server in parallel, and retransmits it a few times if there is no
    // answer. Does nothing if the phone is not registered, or already has a signalling connection.
    void sendARQ(std::vector<CDSIPAddress> addresses);
    // The server agrees to open the connection (ACF), or refuses (ARJ).
    void processACF(const h225::AdmissionConfirm& confirm);
    void processARJ(const h225::AdmissionReject& reject);

private:
    RasEndpoint& m_ras;
};

// Admission requests (ARQ): the phone asks its call server to open the signalling connection. Only servers with "TTS"
// (README.md) do that. ChannelRecovery decides when to ask, and what follows an answer or its absence.
#pragma once

#include <vector>

#include "core/net/ipAddress.h"
#include "platform/h323/messages/h225.h"

struct RasEndpoint;

class Admission {
public:
    explicit Admission(RasEndpoint& ras) : m_ras(ras) {}

    // Sends the request to all these addresses of the server at once, and repeats it a few times while no answer comes.
    // Does nothing while the phone is not registered, or has a signalling connection.
    void sendARQ(std::vector<CDSIPAddress> addresses);
    // The server agrees to open the connection (ACF), or refuses to (ARJ).
    void processACF(const h225::AdmissionConfirm& confirm);
    void processARJ(const h225::AdmissionReject& reject);

private:
    RasEndpoint& m_ras;
};

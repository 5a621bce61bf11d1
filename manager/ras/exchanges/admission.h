// Admission requests (ARQ): the phone asks a server with "TTS" to open the signalling connection.
#pragma once

#include <vector>

#include "core/net/ipAddress.h"
#include "platform/h323/messages/h225.h"

struct RasEndpoint;

class Admission {
public:
    explicit Admission(RasEndpoint& ras) : m_ras(ras) {}

    void sendARQ(std::vector<CDSIPAddress> addresses);  // to all these addresses of the server at once
    // The server's answer: it agrees to open the connection (ACF), or refuses to (ARJ). ChannelRecovery decides what
    // follows.
    void processACF(const h225::AdmissionConfirm& confirm);
    void processARJ(const h225::AdmissionReject& reject);

private:
    RasEndpoint& m_ras;
};

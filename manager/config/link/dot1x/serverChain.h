// Collects the certificates of the authentication server during an 802.1X log-in by TLS, and writes them into a file.
// The phone can only ask whether they have been revoked once the network has let it in (certificateSteps.h).
#pragma once

#include <map>
#include <string>

#include "manager/digcert/certificate.h"

constexpr char DOT1X_SERVER_CHAIN[] = "/tmp/dot1xServer.crt";  // in PEM, the server's own certificate first

class ServerChain {
public:
    ServerChain();  // deletes the file of an earlier log-in
    // Adds the certificate that an event of the supplicant program contains to the file. Call it with each event: most
    // contain none.
    void take(const std::string& event);

private:
    std::map<int, Certificate> m_byDepth;  // 0 is the server's own; they come from the root down, and some come twice
};

// Collects the certificates of the authentication server during an 802.1X log-in by TLS, and writes them into a file.
// The phone can only ask whether they have been revoked once the network has let it in (certificateSteps.h).
#pragma once

#include <map>
#include <string>

#include "manager/digcert/certificate.h"

constexpr char DOT1X_SERVER_CHAIN[] = "/tmp/dot1xServer.crt";  // in PEM, the server's own certificate first

class ServerChain {
public:
    ServerChain();                        // deletes the file of an earlier log-in
    void take(const std::string& event);  // call it with each event of the supplicant program

private:
    std::map<int, Certificate> m_byDepth;  // 0 is the server's own; they come from the root down, and some come twice
};

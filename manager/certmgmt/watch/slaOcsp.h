// Checks for another process of the phone whether a server's certificates have been revoked.
//
// That process writes the chain into "/tmp/slaServer.crt" and sends the number 1 to the socket "/usr/sbin/slaSocket".
// The answer is 2 if CheckForOCSP() of revocation.h accepts the chain, and 3 if not. Each number has four octets, the
// lowest first.
#pragma once

class SlaOcsp {
public:
    static bool Init();  // starts the task "tSlaOcspRecv", unless OCSP_ENABLED is 0. False: it cannot be started
};

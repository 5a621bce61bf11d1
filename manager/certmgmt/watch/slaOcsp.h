// Checks for another process on the phone whether a server's certificates have been revoked.
//
// That process writes the chain to "/tmp/slaServer.crt" and sends the number 1 to the Unix socket
// "/usr/sbin/slaSocket". The reply is 2 if CheckForOCSP() (revocation.h) accepts the chain, otherwise 3. The numbers
// are 32-bit little-endian.
#pragma once

class SlaOcsp {
public:
    // Starts the task "tSlaOcspRecv" unless OCSP_ENABLED is 0. Returns false if it cannot be started.
    static bool Init();
};

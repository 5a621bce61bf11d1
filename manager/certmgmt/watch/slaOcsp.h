// Lets another process of the phone have a server's chain checked for revocation.
//
// It leaves the chain in "/tmp/slaServer.crt" and sends the number 1 to "/usr/sbin/slaSocket"; 2 comes back for a chain
// that passes, and 3 for one that does not. Each number has four octets, the lowest first.
#pragma once

class SlaOcsp {
public:
    static bool Init();  // starts the task "tSlaOcspRecv", unless OCSP is off
};

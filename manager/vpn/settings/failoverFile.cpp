#include "manager/vpn/settings/failoverFile.h"

#include <filesystem>

#include "core/log/eventLog.h"
#include "platform/files/atomicWrite.h"
#include "platform/octets/octetWriter.h"

namespace {

MachinePath failoverFile() {
    return phonePath("/VelorDir/VPNFAILOVR");
}

}  // namespace

void SetRebootFailoverInfoInRAM(uint32_t virtualAddress) {
    if (!atomicWrite(failoverFile(), textOf(OctetWriter().u32(virtualAddress).u32(0).view())))
        logFailure("The failover of the VPN could not be noted");
}

bool takeRebootFailoverInfo() {
    std::error_code error;
    return std::filesystem::remove(std::filesystem::path(failoverFile()), error);
}

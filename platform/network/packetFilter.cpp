#include "platform/network/packetFilter.h"

#include "platform/files/atomicWrite.h"
#include "platform/host/host.h"
#include "platform/programs/program.h"

bool changePacketFilter(const std::string& commands) {
    if (!host().ownsNetwork())
        return true;
    const MachinePath file = phonePath("/run/packetfilter.nft");
    return atomicWrite(file, commands) && runProgram({"nft", "-f", file}) == 0;
}

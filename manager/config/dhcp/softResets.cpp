#include "manager/config/dhcp/softResets.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <fstream>

#include "core/log/eventLog.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"

namespace {

std::atomic<int> countSinceStart{0};  // in case the file cannot be written

MachinePath countFile() {
    return phonePath("/VelorDir/nvdata/softResets");
}

}  // namespace

int countSoftReset() {
    uint16_t stored = 0;
    std::ifstream(countFile()) >> stored;
    const int count = std::max(stored + 1, ++countSinceStart);
    if (!atomicWrite(countFile(), std::to_string(count)))
        logFailure("The soft resets cannot be counted (%d)", count);
    return count;
}

void clearSoftResets() {
    countSinceStart = 0;
    std::remove(countFile().c_str());
}

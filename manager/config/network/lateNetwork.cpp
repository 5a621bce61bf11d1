/*
 * Lets a phone that started without its network make up for that later. noteNetworkAtStart has to
 * run first, since its flag decides whether catchUpWithLateNetwork waits at all. A marker file
 * carries the fact of the restart over to the next start. catchUpWithLateNameServers uses neither
 * the flag nor the marker.
 */
#include "manager/config/network/lateNetwork.h"

#include <unistd.h>

#include <algorithm>
#include <cstdio>

#include "core/log/eventLog.h"
#include "core/process/fastMode.h"
#include "core/process/reboot.h"
#include "manager/config/attach/phoneAttachment.h"
#include "manager/config/network/provisioningSteps.h"
#include "manager/provisioning/download/fileServer.h"
#include "manager/ras/registration/rasQuestions.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/taskLib.h"

namespace {

bool networkIsMissing = false;  // only "tBoot" asks

// Of the restart. It lasts until the network is there in time.
MachinePath restartMark() {
    // settingsMarker() in lateServers.cpp names the same file, so a restart noted there also holds
    // back the one here.
    return phonePath("/VelorDir/nvdata/lateNetwork");
}

bool knowsFileServer() {
    lookUpServerNames(Deadline::never());
    return FileServer::SetServer(FileServer::Kind::https) || FileServer::SetServer(FileServer::Kind::http);
}

}  // namespace

void noteNetworkAtStart(bool isThere) {
    networkIsMissing = !isThere;
    if (isThere)
        std::remove(restartMark().c_str());
}

void catchUpWithLateNetwork() {
    if (!networkIsMissing || FastMode::getInstance().isFast())
        return;
    while (!isAttached())
        if (taskDelay(1s) != 0)
            return;
    // The mark is tested first, so a phone that has already restarted skips the name look-up,
    // which has no time limit.
    if (access(restartMark().c_str(), F_OK) == 0 || !knowsFileServer())
        return;
    // The mark must be written before the restart, because the next start can tell only from this
    // file that it is the second attempt.
    if (atomicWrite(restartMark(), ""))
        rebootBetweenCalls("The network has come after the start, and has settings for the phone");
    else  // it might restart again and again
        logFailure("The phone does without new settings: its restart cannot be noted");
}

void catchUpWithLateNameServers() {
    constexpr std::chrono::minutes LONGEST_PAUSE = 1h;
    // The pauses are 1, 2, 4, 8, 16 and 32 minutes, then 60 each time, since the doubled 64 is cut
    // to the limit.
    for (auto pause = 1min; serverNamesAreUnknown(); pause = std::min(2 * pause, LONGEST_PAUSE)) {
        if (taskDelay(pause) != 0)
            return;
        lookUpServerNames(Deadline::never());
        applySnmpSettings();
    }
}

/*
 * Restarts the machine through the watchdog daemon, or through the Host if the daemon cannot be
 * reached. Once the daemon has the restart message, the caller never gets control back.
 */
#include "platform/host/restart.h"

#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>

#include "platform/console/console.h"
#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/network/localSocket.h"

void restartMachine() {
    flushConsole();
    if (watchdog_send_message(WATCHDOG_RESTART) != 0)
        host().restart();
}

int watchdog_send_message(int32_t message) {
    printLine("Sending message %d to watchdog daemon... ", message);
    const Descriptor socket = connectLocalSocket(phonePath("/run/watchdog_socket"), SOCK_DGRAM);
    // MSG_DONTWAIT turns a full queue into an error, so a stuck daemon cannot block the fallback.
    if (!socket || send(socket.get(), &message, sizeof message, MSG_DONTWAIT) != sizeof message) {
        printLine("Error %d sending message to watchdog daemon", errno);
        return -1;
    }
    if (message != WATCHDOG_RESTART)
        return 0;
    printLine("\nBlocking till phone reboots");
    for (;;)
        sleep(100);
}

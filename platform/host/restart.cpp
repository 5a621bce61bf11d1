#include "platform/host/restart.h"

#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>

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
    std::printf("Sending message %d to watchdog daemon... \n", message);
    const Descriptor socket = connectLocalSocket(phonePath("/run/watchdog_socket"), SOCK_DGRAM);
    if (!socket || send(socket.get(), &message, sizeof message, MSG_DONTWAIT) != sizeof message) {
        std::printf("Error %d sending message to watchdog daemon\n", errno);
        return -1;
    }
    if (message != WATCHDOG_RESTART)
        return 0;
    std::printf("\nBlocking till phone reboots\n");
    for (;;)
        sleep(100);
}

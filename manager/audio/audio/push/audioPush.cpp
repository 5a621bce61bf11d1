/*
 * Answers whether a push is active from the shared pushStatus, asks "tAudio" by message to end a
 * push, and picks random local ports for receive pushes.
 */
#include "manager/audio/audio/push/audioPush.h"

#include <random>

#include "core/messages/sendToTask.h"
#include "manager/audio/audio/push/pushControl.h"
#include "manager/audio/audio/push/pushStatus.h"
#include "manager/data/setting.h"
#include "platform/network/datagram.h"

bool CAudioPush::isPushActive() {
    return pushStatus.hasAudio();
}

bool CAudioPush::hasBegun() {
    return pushStatus.hasBegun();
}

void CAudioPush::hookToAudio() {
    sendToTask(TASK_AUDIO, PUSH_GIVES_WAY);
}

uint16_t getPushUdpPort() {
    constexpr int LOWEST = 20002, HIGHEST = 59998, TRIES = 100;
    static std::atomic<uint16_t> lastPort{40000};
    std::random_device random;
    // Drawing half the port and doubling it gives only even numbers: 10001 becomes 20002, and
    // 29999 becomes 59998.
    std::uniform_int_distribution half(LOWEST / 2, HIGHEST / 2);
    for (int tries = 0; tries < TRIES; ++tries) {
        const uint16_t port = 2 * half(random);
        if (port != lastPort && port != setting<eDATA_PORTAUD>() && tryBindRtpLPort(port))
            return lastPort = port;
    }
    return lastPort += 2;
}

bool tryBindRtpLPort(uint16_t port) {
    return static_cast<bool>(openUdpSocket(SocketAddress::any(AF_INET, port)));
}

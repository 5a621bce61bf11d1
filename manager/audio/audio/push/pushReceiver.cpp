/*
 * Feeds an announcement from a UDP or multicast socket straight to the DSP, past the audio
 * session. The constructor opens the socket and hands it to a task of its own, and each valid
 * packet also restarts the silence clock in `pushStatus`.
 */
#include "manager/audio/audio/push/pushReceiver.h"

#include <memory>

#include "core/log/eventLog.h"
#include "manager/audio/audio/push/pushStatus.h"
#include "platform/dsp/rtpHeader.h"
#include "platform/network/datagram.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr int PRIORITY = 80;

Descriptor openPushAudioSocket(const ValidatedPush& push) {
    if (push.multicastGroup != 0)
        return openMulticastReceiver(SocketAddress::ofIPv4(push.multicastGroup, push.localPort));
    return openUdpSocket(SocketAddress::any(AF_INET, push.localPort));
}

void ReceivePushAudio(int socket) {
    constexpr size_t MAX_DATAGRAM_LENGTH = 1500;
    std::array<uint8_t, MAX_DATAGRAM_LENGTH> buffer;
    while (const std::optional<Datagram> datagram = receiveDatagram(socket, buffer, Deadline::never())) {
        // Datagrams without a readable RTP header are skipped before onPacket(), so they cannot
        // keep a silent push alive.
        if (!readRtpHeader(datagram->octets))
            continue;
        pushStatus.onPacket();
        audioAdaptor().SendPacketToDsp(datagram->octets, {});
    }
}

}  // namespace

PushReceiver::PushReceiver(const ValidatedPush& push) {
    auto socket = std::make_shared<Descriptor>(openPushAudioSocket(push));
    if (!*socket) {
        logWarning("openPushAudioSocket :: bind socket error, port=%d", push.localPort);
        return;
    }
    m_task = taskSpawn("tPushAudioReceiver", PRIORITY, 0, 0, [socket = std::move(socket)]() mutable {
        ReceivePushAudio(socket->get());
        socket.reset();  // frees the port before the task ends
        return 0;
    });
}

PushReceiver::~PushReceiver() {
    // m_task is still 0 if the socket failed to open. Otherwise, joining makes sure that no packet
    // follows once a deleted task's receiver is gone.
    if (m_task > 0 && taskDelete(m_task) == 0)
        taskJoin(m_task, WAIT_FOREVER);
}

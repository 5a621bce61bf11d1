/*
 * Turns the single non-blocking attempts of a derived class into sending and receiving with a
 * deadline. The retry loop calls trySend or tryReceive, and waitAfter then decides whether to give
 * up or to wait for the socket.
 */
#include "platform/network/stream.h"

#include <fcntl.h>
#include <sys/socket.h>

#include <mutex>

#include "platform/tasks/descriptorWait.h"

Stream::Stream(Descriptor connected) : m_socket(std::move(connected)) {
    // With a non-blocking socket, a task waits in waitAfter, where it notices the deadline, and
    // not inside an attempt.
    fcntl(descriptor(), F_SETFL, fcntl(descriptor(), F_GETFL) | O_NONBLOCK);
}

StreamStatus Stream::sendAll(OctetView octets, Deadline deadline) {
    const std::lock_guard lock(m_sending);
    while (!octets.empty()) {
        const Received sent = retry(deadline, [&] { return trySend(octets); });
        if (sent.status != StreamStatus::done) {
            shutDown();
            return sent.status;
        }
        // An attempt may send only a part: if 600 of 1000 octets were sent, the next round sends
        // the other 400.
        octets = octets.subspan(sent.count);
    }
    return StreamStatus::done;
}

Stream::Received Stream::receiveSome(std::span<uint8_t> buffer, Deadline deadline) {
    return retry(deadline, [&] { return tryReceive(buffer); });
}

Stream::Received Stream::receiveExactly(std::span<uint8_t> buffer, Deadline deadline) {
    size_t count = 0;
    while (count < buffer.size()) {
        const Received received = receiveSome(buffer.subspan(count), deadline);
        if (received.status != StreamStatus::done)
            return {received.status, count};
        count += received.count;
    }
    return {StreamStatus::done, count};
}

void Stream::shutDown() {
    // The flag is set first, so that a task woken by shutdown() finds it and reports `closed`.
    m_shutDown = true;
    shutdown(descriptor(), SHUT_RDWR);
}

StreamStatus Stream::waitAfter(const Step& step, const Deadline& deadline) const {
    // This comes before the check for `failed`, since a shutdown can itself make an attempt fail.
    if (step.outcome == Step::closed || m_shutDown)
        return StreamStatus::closed;
    if (step.outcome == Step::failed)
        return StreamStatus::failed;
    // The deadline is checked after an attempt, so a deadline that has already passed still allows
    // one.
    if (deadline.passed())
        return StreamStatus::timedOut;
    const auto wait = step.outcome == Step::needsInput ? waitReadable : waitWritable;
    // nextTry may end the wait before the deadline. That also counts as `done`, which makes retry
    // attempt again.
    return wait(descriptor(), nextTry(deadline)) < 0 ? StreamStatus::stopped : StreamStatus::done;
}

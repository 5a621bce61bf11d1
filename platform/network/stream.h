// A connection that carries octets in both directions: plain TCP (tcpStream.h) or TLS (tlsStream.h).
//
// One task may receive while others send, and any task may shut the stream down. Tasks that use the same stream should
// hold it by a shared pointer. Every wait for the peer ends at its deadline, and when the calling task is asked to end.
#pragma once

#include <atomic>

#include "platform/files/descriptor.h"
#include "platform/octets/octetReader.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/mutex.h"

enum class StreamStatus {
    done,
    timedOut,
    stopped,  // the calling task has been asked to end
    closed,   // the peer has closed the connection, or shutDown was called
    failed,   // TCP or TLS has failed. If TCP has failed while receiving, errno says why
};

class Stream {
public:
    virtual ~Stream() = default;

    // Sends all octets without those of another task in between. While another task sends, this one waits, even beyond
    // its deadline. If the result is not `done`, the stream is shut down: perhaps a part was sent, and the peer could
    // not understand what follows.
    StreamStatus sendAll(OctetView octets, Deadline deadline);

    struct Received {
        StreamStatus status;
        size_t count = 0;  // how many octets have come into the buffer, whatever the status
    };
    Received receiveSome(std::span<uint8_t> buffer, Deadline deadline);     // waits for at least one octet
    Received receiveExactly(std::span<uint8_t> buffer, Deadline deadline);  // waits until the buffer is full

    // Ends the connection, and all waits of other tasks for it. The socket is closed when the stream is destroyed.
    virtual void shutDown();

    // The socket, to set options, to ask for addresses, and to wait for input. After a wait, call receiveSome with
    // NO_WAIT as long as it answers `done`: TLS may have read more octets from the socket already, and then the socket
    // is not readable again.
    int descriptor() const { return m_socket.get(); }

protected:
    explicit Stream(Descriptor connected);

    // The result of an attempt that does not wait.
    struct Step {
        enum { moved, needsInput, needsRoom, closed, failed } outcome;
        size_t count = 0;
    };
    virtual Step trySend(OctetView octets) = 0;
    virtual Step tryReceive(std::span<uint8_t> buffer) = 0;
    // When to try again at the latest, also if the socket is not ready.
    virtual Deadline nextTry(const Deadline& deadline) const { return deadline; }

    // Repeats the attempt until it succeeds or fails, or a wait in between has ended in vain.
    template <typename Try>
    Received persist(const Deadline& deadline, Try attempt) {
        while (!m_shutDown) {
            const Step step = attempt();
            if (step.outcome == Step::moved)
                return {StreamStatus::done, step.count};
            if (const StreamStatus status = waitAfter(step, deadline); status != StreamStatus::done)
                return {status};
        }
        return {StreamStatus::closed};
    }

private:
    StreamStatus waitAfter(const Step& step, const Deadline& deadline) const;

    const Descriptor m_socket;
    std::atomic<bool> m_shutDown{false};
    Mutex m_sending;  // held while a task sends; shutDown() makes that task give it back soon
};

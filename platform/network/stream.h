// A byte stream in both directions, over plain TCP (tcpStream.h) or TLS (tlsStream.h).
//
// One task may receive while others send, and any task may shut the stream down. Tasks that share a stream should hold
// it by std::shared_ptr. Unless a comment says otherwise, functions stop blocking at the deadline, or when the calling
// task is told to stop.
#pragma once

#include <atomic>

#include "platform/files/descriptor.h"
#include "platform/octets/octetReader.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/mutex.h"

enum class StreamStatus {
    done,
    timedOut,
    stopped,  // the calling task has been told to stop
    closed,   // the peer has closed the connection, or shutDown was called
    failed,   // a TCP or TLS error. After a TCP error while receiving, errno has the reason
};

class Stream {
public:
    virtual ~Stream() = default;

    // Sends all octets, without those of other tasks in between. Blocks while another task is sending, even beyond the
    // deadline. If the result is not `done`, the stream is shut down: the peer may have received only a part, and could
    // not parse what follows.
    StreamStatus sendAll(OctetView octets, Deadline deadline);

    struct Received {
        StreamStatus status;
        size_t count = 0;  // how many octets are in the buffer, regardless of the status
    };
    Received receiveSome(std::span<uint8_t> buffer, Deadline deadline);  // blocks until at least one octet has arrived
    Received receiveExactly(std::span<uint8_t> buffer, Deadline deadline);  // blocks until the buffer is full

    // Ends the connection, and wakes all tasks that wait for it. The socket is closed when the stream is destroyed.
    virtual void shutDown();

    // The socket, for setting options, reading addresses and waiting for input. After a wait, call receiveSome with
    // NO_WAIT as long as it returns `done`: TLS may already have read further octets, for which the socket does not
    // become readable again.
    int descriptor() const { return m_socket.get(); }

protected:
    explicit Stream(Descriptor connected);

    // The result of one non-blocking attempt.
    struct Step {
        enum { moved, needsInput, needsRoom, closed, failed } outcome;
        size_t count = 0;
    };
    virtual Step trySend(OctetView octets) = 0;
    virtual Step tryReceive(std::span<uint8_t> buffer) = 0;
    // When to try again at the latest, even if the socket is not ready.
    virtual Deadline nextTry(const Deadline& deadline) const { return deadline; }

    // Repeats the attempt until it succeeds or fails, the deadline has passed, or the task has been told to stop.
    template <typename Try>
    Received retry(const Deadline& deadline, Try attempt) {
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
    Mutex m_sending;  // locked while a task sends; after shutDown(), that task unlocks it soon
};

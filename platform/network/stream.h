// A connection that carries octets both ways, in the clear (tcpStream.h) or under TLS (tlsStream.h).
//
// One task may receive while others send, and any may shut it down. Tasks that share a stream share its ownership, too.
// Every wait ends at its deadline and when the calling task is asked to end.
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
    closed,   // by the peer, or by shutDown
    failed,   // errno says why, if it was the connection
};

class Stream {
public:
    virtual ~Stream() = default;

    // What two tasks send is never mixed. Unless it is done the stream is shut down: a part may have gone out, and the
    // peer could make no sense of what follows.
    StreamStatus sendAll(OctetView octets, Deadline deadline);

    struct Received {
        StreamStatus status;
        size_t count = 0;  // at least one when done
    };
    Received receiveSome(std::span<uint8_t> buffer, Deadline deadline);
    Received receiveExactly(std::span<uint8_t> buffer, Deadline deadline);  // counts what came, also when not done

    // Ends the connection and all waits for it. The socket stays open until the stream is destroyed.
    virtual void shutDown();

    // For options, addresses and waits. Once it is readable, receive with no time to wait until that times out: TLS may
    // hold octets that the socket no longer shows.
    int descriptor() const { return m_socket.get(); }

protected:
    explicit Stream(Descriptor connected);

    // What came of a try that does not wait.
    struct Step {
        enum { moved, needsInput, needsRoom, closed, failed } outcome;
        size_t count = 0;
    };
    virtual Step trySend(OctetView octets) = 0;
    virtual Step tryReceive(std::span<uint8_t> buffer) = 0;
    virtual Deadline nextTry(const Deadline& deadline) const { return deadline; }  // even if the socket shows nothing

    // Tries and waits in turn, until something has moved or it is in vain.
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
    Mutex m_sending;  // a shut-down frees whoever holds it
};

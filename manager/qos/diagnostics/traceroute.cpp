/*
 * Runs the traceroute program and turns the events it sends over a local socket into hops.
 * TrcThread admits one trace at a time, runTraceroute opens the socket and starts the program, and
 * EventReader collects the events of a hop until the next hop or the end completes it. The
 * listener is called in the tracing task, so a slow listener delays the reading.
 */
#include "manager/qos/diagnostics/traceroute.h"

#include <cmath>

#include "core/net/ipv6Address.h"
#include "core/process/directories.h"
#include "platform/console/console.h"
#include "platform/files/phonePath.h"
#include "platform/network/localSocket.h"
#include "platform/network/tcpStream.h"
#include "platform/network/tracerouteEvents.h"
#include "platform/programs/boardProgram.h"
#include "platform/programs/childProgram.h"
#include "platform/tasks/taskLib.h"

namespace {

constexpr auto TIMEOUT = 20s;  // for the program's start, and for each of its events

// Each event is an identifier, followed by a value of a type that depends on it. The values have
// to be read completely even if they are not used, or the next event would be read from the wrong
// position.
class EventReader {
public:
    EventReader(Stream& client, const HopListener& listener) : m_client(client), m_listener(listener) {}

    bool readAll() {
        for (TracerouteEvent event; read(event) && event != TRC_END;)
            if (!handle(event))
                return false;
        // The loop ends with "done" after TRC_END, and with "closed" if the program closed the
        // connection between two events. Both are a normal end; a timeout or an error is not.
        // Without any hop, the trace has failed in either case.
        const bool isOver = m_status == StreamStatus::closed || m_status == StreamStatus::done;
        if (!isOver || m_hop.number == 0)
            return false;
        finishHop();
        return true;
    }

private:
    template <typename Value>
    bool read(Value& value) {
        // Copies the bytes straight into the value, so the program must use the same sizes and
        // byte order. The timeout starts again for each value.
        const auto received =
            m_client.receiveExactly({reinterpret_cast<uint8_t*>(&value), sizeof value}, Deadline::in(TIMEOUT));
        // A connection that closes in the middle of a value has cut it off, so this must not look
        // like a normal end to readAll.
        m_status =
            received.status == StreamStatus::closed && received.count > 0 ? StreamStatus::failed : received.status;
        return m_status == StreamStatus::done;
    }

    std::optional<std::string> readText() {
        TracerouteText text;
        // The text has a fixed size, and ends at the first NUL or else fills the whole array.
        return read(text) ? std::optional(std::string(text.begin(), std::ranges::find(text, '\0'))) : std::nullopt;
    }

    bool handle(TracerouteEvent event) {
        switch (event) {
            case TRC_END:
            case TRC_ACK:
                return true;
            case CBK_HOPNUMBER:
                return beginHop();
            case CBK_ADDR:
                return readAddress();
            case CBK_RTT:
                return readTime();
            case CBK_FINAL_HOP:
                m_hop.isFinal = true;
                return true;
            case CBK_ERROR:
                // The error replaces the time that was read last. If the hop has no time yet, the
                // index is -1, which setTime ignores.
                setTime(m_probes - 1, TracedHop::NO_ANSWER);
                return readText().has_value();
        }
        printLine("TrcManager ERROR: event id:%d", event);
        return false;
    }

    bool beginHop() {
        // No event marks the end of a hop, so the previous one is delivered when the next begins.
        // Before the first hop, the number is still 0 and finishHop delivers nothing.
        finishHop();
        m_hop = {};
        m_probes = 0;
        return read(m_hop.number);
    }

    void finishHop() const {
        if (m_hop.number >= 1 && m_hop.number <= TracedHop::MAX_COUNT)
            m_listener(m_hop);
    }

    bool readAddress() {
        const auto address = parseIPv4(readText().value_or(""));
        m_hop.address = address.value_or(0);
        return address.has_value();
    }

    bool readTime() {
        double milliseconds = 0;
        if (!read(milliseconds))
            return false;
        // Keeps NO_ANSWER free for probes without an answer: 0.3 ms becomes 1, 12.6 becomes 13,
        // and 70000 becomes 65534. Times after the third are counted but not stored.
        setTime(m_probes++,
                milliseconds >= 1 ? std::lround(std::min<double>(milliseconds, TracedHop::NO_ANSWER - 1)) : 1);
        return true;
    }

    void setTime(int probe, uint16_t time) {
        if (probe >= 0 && probe < std::ssize(m_hop.times))
            m_hop.times[probe] = time;
    }

    Stream& m_client;
    const HopListener& m_listener;
    StreamStatus m_status = StreamStatus::done;
    TracedHop m_hop;
    int m_probes = 0;
};

Descriptor acceptFrom(ChildProgram& program, const Descriptor& listener) {
    const Deadline deadline = Deadline::in(TIMEOUT);
    for (bool lastTry = false; !lastTry && !taskStopRequested();) {
        // Checks the program before the socket. In the reverse order, a connection made between
        // the two checks, just before the program ended, would be missed.
        lastTry = !program.isRunning() || deadline.passed();  // the program may have sent everything before it ended
        if (Descriptor client = acceptTcp(listener.get(), Deadline::in(lastTry ? 0ms : 200ms)))
            return client;
    }
    return {};
}

bool runTraceroute(const std::string& address, const HopListener& listener) {
    mkdirParents(TRACEROUTE_SOCKET);
    // The server must be listening before the program starts, because the program connects to it.
    const Descriptor server = openLocalServer(phonePath(TRACEROUTE_SOCKET), SOCK_STREAM);
    ChildProgram program(server ? ChildProgram({boardProgram("traceroute.velor"), address}) : ChildProgram());
    Descriptor connection = acceptFrom(program, server);
    if (!connection) {
        printLine("TrcThread: TRC Client failed to spawn");
        return false;
    }
    TcpStream client(std::move(connection));
    return trcReceiveInformation(client, listener);
}

}  // namespace

uint16_t TracedHop::meanTime() const {
    int sum = 0, answers = 0;
    // Unanswered probes do not count, and the result is rounded down: 10, 13 and NO_ANSWER give 23
    // / 2 = 11.
    for (const uint16_t time : times)
        if (time != NO_ANSWER) {
            sum += time;
            answers++;
        }
    return answers ? sum / answers : 0;
}

// The program always uses the same socket, so only one trace can run at a time. Polling lets the wait end when the task
// has been told to stop, which a mutex would not.
bool TrcThread(const std::string& address, const HopListener& listener) {
    static std::atomic<bool> isRunning{false};
    // The exchange returns false only to the one task that changed the flag. A task that gives up
    // while waiting must leave it set, as it belongs to the other trace.
    while (isRunning.exchange(true))
        if (taskDelay(200ms) != 0)
            return false;
    const bool traced = runTraceroute(address, listener);
    // By now, runTraceroute has destroyed its socket and program objects, so the next trace can
    // create its own.
    isRunning = false;
    return traced;
}

bool trcReceiveInformation(Stream& client, const HopListener& listener) {
    return EventReader(client, listener).readAll();
}

/*
 * Carries requests from a program on the PC to a simulated phone, one per connection, over a local
 * stream socket. Both ends are here: openSimulatorSocket() starts the phone's task, which serves
 * one client after another, and queryPhone() asks. Each end sends everything and then shuts down
 * its sending direction, which tells the other that the request or reply is complete. So sendAll()
 * can be used only once per connection and end.
 */
#include "platform/simulator/simulatorSocket.h"

#include <poll.h>
#include <sys/socket.h>
#include <sys/time.h>

#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <sstream>

#include "platform/console/console.h"
#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/network/localSocket.h"
#include "platform/tasks/taskLib.h"

namespace {

// On the socket, each word of a request ends with a zero byte, and a reply begins with one of these characters.
constexpr char DONE = '+';
constexpr char REFUSED = '-';

// 64 KiB for a request and 64 MiB for a reply.
constexpr size_t MAX_REQUEST_LENGTH = 64 << 10;
constexpr size_t MAX_REPLY_SIZE = 64 << 20;

constexpr char SOCKET_FILE[] = "/dev/desk";

MachinePath socketPath() {
    return phonePath(SOCKET_FILE);
}

// The limit applies to each single call, not to the whole transfer. It keeps a silent peer from
// blocking the task forever.
void setTimeout(int socket, int seconds) {
    const timeval time{seconds, 0};
    setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &time, sizeof time);
    setsockopt(socket, SOL_SOCKET, SO_SNDTIMEO, &time, sizeof time);
}

// Reads until the peer has finished sending. Returns std::nullopt on an error or a timeout, or if the peer has sent too
// much.
std::optional<std::string> receiveAll(int socket, size_t maxSize) {
    std::string received;
    for (char buffer[4096];;) {
        const ssize_t length = recv(socket, buffer, sizeof buffer, 0);
        if (length == 0)
            return received;
        if (length < 0 && errno == EINTR)
            continue;
        // A timeout also ends up here, as a negative length. The size is checked before appending,
        // so the result never exceeds maxSize.
        if (length < 0 || received.size() + length > maxSize)
            return std::nullopt;
        received.append(buffer, length);
    }
}

bool sendAll(int socket, std::string_view content) {
    while (!content.empty()) {
        // If the peer has gone, MSG_NOSIGNAL yields an error instead of a SIGPIPE, which would by
        // default end the process. send() may take only part of the content, hence the loop.
        const ssize_t length = send(socket, content.data(), content.size(), MSG_NOSIGNAL);
        if (length < 0 && errno == EINTR)
            continue;
        if (length <= 0)
            return false;
        content.remove_prefix(length);
    }
    return shutdown(socket, SHUT_WR) == 0;
}

SimulatorRequest wordsOf(const std::string& received) {
    SimulatorRequest words;
    std::istringstream stream(received);
    // The zero byte ends a word rather than separating two, so no empty word follows the last one.
    // Empty words in between are kept.
    for (std::string word; std::getline(stream, word, '\0');)
        words.push_back(word);
    return words;
}

// Returns false if the calling task has been told to stop.
bool waitForConnection(int listener) {
    pollfd watched[] = {{listener, POLLIN, 0}, {taskStopDescriptor(), POLLIN, 0}};
    while (poll(watched, 2, -1) < 0)
        if (errno != EINTR)
            return false;
    // A request to stop takes precedence over a waiting connection.
    return !watched[1].revents && !(watched[0].revents & (POLLERR | POLLNVAL));
}

}  // namespace

int openSimulatorSocket(std::function<SimulatorReply(const SimulatorRequest&)> serve) {
    constexpr int PRIORITY = 150;
    if (hostIsBoard() || !phoneHasOwnRoot())
        return -1;
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(socketPath()).parent_path(), error);
    // The task's function shares ownership of the listener, which therefore stays open after this
    // function has returned.
    const auto listener = std::make_shared<Descriptor>(openLocalServer(socketPath(), SOCK_STREAM));
    if (!*listener) {
        printLine("%s cannot be opened: ./bench will not reach this phone", socketPath().c_str());
        return -1;
    }
    return taskSpawn("tDesk", PRIORITY, 0, 0, [listener, serve = std::move(serve)] {
        while (waitForConnection(listener->get())) {
            const Descriptor client(accept4(listener->get(), nullptr, nullptr, SOCK_CLOEXEC));
            if (!client)
                continue;
            setTimeout(client.get(), 10);
            // A request that is too long or too slow gets no reply; the connection is just closed.
            if (const auto received = receiveAll(client.get(), MAX_REQUEST_LENGTH)) {
                const SimulatorReply reply = serve(wordsOf(*received));
                sendAll(client.get(), (reply.done ? DONE : REFUSED) + reply.content);
            }
        }
        return 0;
    });
}

// Returns std::nullopt if there was no usable reply: no connection, a timeout or an empty answer.
// A refusal by the phone is a reply, with `done` false.
std::optional<SimulatorReply> queryPhone(const std::string& root, const SimulatorRequest& request) {
    const Descriptor phone = connectLocalSocket(root + SOCKET_FILE, SOCK_STREAM);
    if (!phone)
        return std::nullopt;
    setTimeout(phone.get(), 30);  // on a busy machine the phone may be slow
    std::string sent;
    for (const std::string& word : request)
        sent += word + '\0';
    if (!sendAll(phone.get(), sent))
        return std::nullopt;
    const auto received = receiveAll(phone.get(), MAX_REPLY_SIZE);
    if (!received || received->empty())
        return std::nullopt;
    // The first character is the status and the rest the content: "+ready" becomes true and
    // "ready".
    return SimulatorReply{received->front() == DONE, received->substr(1)};
}

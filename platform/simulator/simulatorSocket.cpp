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

// In the socket, each word of a request ends with a zero. An answer begins with one of these characters.
constexpr char DONE = '+';
constexpr char REFUSED = '-';

constexpr size_t MAX_REQUEST_LENGTH = 64 << 10;
constexpr size_t MAX_ANSWER_SIZE = 64 << 20;

constexpr char DOOR[] = "/dev/desk";

MachinePath doorPath() {
    return phonePath(DOOR);
}

void setTimeout(int socket, int seconds) {
    const timeval time{seconds, 0};
    setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &time, sizeof time);
    setsockopt(socket, SOL_SOCKET, SO_SNDTIMEO, &time, sizeof time);
}

// Reads everything until the other side has finished. None: it has stopped before that, or has sent too much.
std::optional<std::string> receiveAll(int socket, size_t longest) {
    std::string received;
    for (char buffer[4096];;) {
        const ssize_t length = recv(socket, buffer, sizeof buffer, 0);
        if (length == 0)
            return received;
        if (length < 0 && errno == EINTR)
            continue;
        if (length < 0 || received.size() + length > longest)
            return std::nullopt;
        received.append(buffer, length);
    }
}

bool sendAll(int socket, std::string_view content) {
    while (!content.empty()) {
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
    for (std::string word; std::getline(stream, word, '\0');)
        words.push_back(word);
    return words;
}

// False: the calling task has been asked to end.
bool waitForVisitor(int door) {
    pollfd watched[] = {{door, POLLIN, 0}, {taskStopDescriptor(), POLLIN, 0}};
    while (poll(watched, 2, -1) < 0)
        if (errno != EINTR)
            return false;
    return !watched[1].revents && !(watched[0].revents & (POLLERR | POLLNVAL));
}

}  // namespace

int openSimulatorSocket(std::function<SimulatorReply(const SimulatorRequest&)> serve) {
    constexpr int PRIORITY = 150;
    if (hostIsBoard() || phonePath("/") == "/")
        return -1;
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(doorPath()).parent_path(), error);
    const auto door = std::make_shared<Descriptor>(openLocalServer(doorPath(), SOCK_STREAM));
    if (!*door) {
        printLine("%s cannot be opened: ./bench will not reach this phone", doorPath().c_str());
        return -1;
    }
    return taskSpawn("tDesk", PRIORITY, 0, 0, [door, serve = std::move(serve)] {
        while (waitForVisitor(door->get())) {
            const Descriptor visitor(accept4(door->get(), nullptr, nullptr, SOCK_CLOEXEC));
            if (!visitor)
                continue;
            setTimeout(visitor.get(), 10);
            if (const auto received = receiveAll(visitor.get(), MAX_REQUEST_LENGTH)) {
                const SimulatorReply answer = serve(wordsOf(*received));
                sendAll(visitor.get(), (answer.done ? DONE : REFUSED) + answer.content);
            }
        }
        return 0;
    });
}

std::optional<SimulatorReply> queryPhone(const std::string& root, const SimulatorRequest& request) {
    const Descriptor phone = connectLocalSocket(root + DOOR, SOCK_STREAM);
    if (!phone)
        return std::nullopt;
    setTimeout(phone.get(), 30);  // on a busy machine the phone may be slow
    std::string sent;
    for (const std::string& word : request)
        sent += word + '\0';
    if (!sendAll(phone.get(), sent))
        return std::nullopt;
    const auto received = receiveAll(phone.get(), MAX_ANSWER_SIZE);
    if (!received || received->empty())
        return std::nullopt;
    return SimulatorReply{received->front() == DONE, received->substr(1)};
}

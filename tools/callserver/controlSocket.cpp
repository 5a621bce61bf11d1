/*
 * Runs commands that arrive line by line on a Unix socket, and contains the sending side too. The
 * event loop calls accept() for a new connection and read() for its data. read() collects bytes
 * until a line is complete, lets answerTo() execute it and writes the reply back.
 */
#include "tools/callserver/controlSocket.h"

#include <sys/socket.h>

#include "platform/network/localSocket.h"
#include "tools/callserver/words.h"

namespace {

// Returns an empty string if the connection has ended.
std::string readSome(const Descriptor& socket) {
    char buffer[1024];
    // recv() returns 0 at the end of the connection and -1 on failure; both become a length of 0.
    return {buffer, static_cast<size_t>(std::max<ssize_t>(recv(socket.get(), buffer, sizeof buffer, 0), 0))};
}

void writeLine(const Descriptor& socket, std::string line) {
    line += '\n';
    send(socket.get(), line.data(), line.size(), MSG_NOSIGNAL);
}

}  // namespace

ControlSocket::ControlSocket(const std::string& path, std::function<void(const std::string&)> execute)
    : m_execute(std::move(execute)),
      m_listener(openLocalServer(path, SOCK_STREAM)),
      m_accepting(whenReadable(m_listener.get(), [this] { accept(); })) {}

void ControlSocket::accept() {
    Descriptor socket(accept4(m_listener.get(), nullptr, nullptr, SOCK_CLOEXEC));
    if (!socket)
        return;
    // The client is stored first because its callback needs the iterator, which a list keeps valid
    // while other clients come and go.
    const auto client = m_clients.insert(m_clients.end(), Client{std::move(socket)});
    client->reading = whenReadable(client->socket.get(), [this, client] { read(client); });
}

void ControlSocket::read(std::list<Client>::iterator client) {
    const std::string more = readSome(client->socket);
    // This also releases the subscription whose callback is running, so `client` must not be used
    // afterwards.
    if (more.empty())
        return static_cast<void>(m_clients.erase(client));
    std::string& unread = client->unread += more;
    // One read may bring several lines or part of one: "a\nb\nc" gets two answers, and "c" waits
    // for more.
    for (size_t end; (end = unread.find('\n')) != std::string::npos; unread.erase(0, end + 1))
        writeLine(client->socket, answerTo(unread.substr(0, end)));
}

std::string ControlSocket::answerTo(const std::string& line) const {
    try {
        m_execute(line);
        return "ok";
    } catch (const BadCommand& bad) {
        return std::string("error ") + bad.what();
    }
}

std::string sendCommand(const std::string& path, const std::string& line) {
    const Descriptor socket = connectLocalSocket(path, SOCK_STREAM);
    writeLine(socket, line);
    const std::string answer = readSome(socket);
    return answer.empty() ? "error no server answers at " + path : answer.substr(0, answer.find('\n'));
}

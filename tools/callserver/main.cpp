// A call server for `./run` and the tests. README.md in this folder describes its use.
#include <csignal>
#include <fstream>
#include <iostream>

#include "tools/callserver/callServer.h"
#include "tools/callserver/controlSocket.h"

namespace {

// main() returns these values as the exit status of the process, so scripts can depend on the
// numbers.
enum Status { DONE = 0, REFUSED = 1, BAD_USE = 2, PORTS_TAKEN = 3 };

Status fail(Status status, const std::string& why) {
    std::cerr << why << '\n';
    return status;
}

// Sends the words as one line. Any answer other than "ok" is printed as the reason and gives
// REFUSED.
Status ask(const std::string& path, std::span<const std::string> words) {
    std::string line;
    for (const std::string& word : words)
        line += word + ' ';
    const std::string answer = sendCommand(path, line);
    return answer == "ok" ? DONE : fail(REFUSED, answer);
}

// Stops at the first bad line; the commands before it have already taken effect. An unreadable
// file throws inside the same try block, so it is reported with its path like a bad command.
bool executeFile(CallServer& server, const std::string& path) {
    std::ifstream file(path);
    try {
        if (!file)
            throw BadCommand("cannot be read");
        for (std::string line; std::getline(file, line);)
            server.execute(line);
        return true;
    } catch (const BadCommand& bad) {
        std::cerr << path << ": " << bad.what() << '\n';
        return false;
    }
}

Status serve(const SocketAddress& address, const std::string& socketPath, std::span<const std::string> files) {
    // Writing to a connection that the other side has closed would otherwise end the process; now
    // the write fails with an error instead.
    std::signal(SIGPIPE, SIG_IGN);
    CallServer server(address);
    if (!server.hasItsPorts())
        return fail(PORTS_TAKEN, "The ports of " + address.text() + " cannot be had");
    // The files run before the command socket opens, so the first command from outside meets a
    // complete configuration.
    for (const std::string& file : files)
        if (!executeFile(server, file))
            return BAD_USE;
    // The handler refers to the local server. As `commands` is declared later, it is destroyed
    // first.
    const ControlSocket commands(socketPath, [&](const std::string& line) { server.execute(line); });
    if (!commands.isOpen())
        return fail(BAD_USE, "The socket for commands cannot be opened at " + socketPath);
    report("The call server listens at " + address.text());
    runEventLoop();
}

}  // namespace

int main(int argumentCount, char** argumentTexts) {
    const std::vector<std::string> arguments(argumentTexts + 1, argumentTexts + argumentCount);
    if (arguments.size() > 2 && arguments[0] == "--ask")
        return ask(arguments[1], std::span(arguments).subspan(2));
    if (const auto address = arguments.size() >= 2 ? SocketAddress::of(arguments[0], 0) : std::nullopt)
        return serve(*address, arguments[1], std::span(arguments).subspan(2));
    return fail(BAD_USE, "callserver ADDRESS SOCKET [FILE...]\ncallserver --ask SOCKET WORDS...");
}

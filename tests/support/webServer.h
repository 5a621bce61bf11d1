// A web server on a loopback address whose responses are set by the test, including invalid ones. It serves one
// connection at a time.
#pragma once

#include <mutex>

#include "platform/network/tcpStream.h"
#include "platform/network/tlsStream.h"
#include "platform/tasks/taskLib.h"

// `head` is the request line with the headers. has() searches only there, not in the body.
struct WebRequest {
    bool has(std::string_view text) const { return head.find(text) != std::string::npos; }
    std::string path() const {
        const size_t start = head.find(' ') + 1;
        return head.substr(start, head.find(' ', start) - start);
    }

    std::string head;
    std::string body;
};

// Returns a complete response with a status, one more header line and a body.
inline std::string webAnswer(int status, const std::string& body = "", const std::string& headerLine = "Server: test") {
    return "HTTP/1.1 " + std::to_string(status) + " Reason\r\nConnection: close\r\n" + headerLine +
           "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

class WebServer {
public:
    // Returns all data that the server sends before it closes the connection. If it is empty, the server sends nothing,
    // and keeps the connection open until the client sends more or closes it.
    using Answer = std::function<std::string(const WebRequest&)>;

    explicit WebServer(Answer answer, std::optional<TlsOptions> tls = {}, const std::string& address = "127.0.0.1",
                       uint16_t port = 0)
        : m_answer(std::move(answer)),
          m_tls(std::move(tls)),
          m_listener(listenTcp(SocketAddress::of(address, port).value())),
          m_task(taskSpawn("web", 100, 0, 0, [this] { return serve(); })) {}
    ~WebServer() {
        taskDelete(m_task);
        taskJoin(m_task, Deadline::never());
    }

    uint16_t port() const { return localAddressOf(m_listener.get())->port(); }
    std::string url(const std::string& path = "/") const {
        return (m_tls ? "https://" : "http://") + localAddressOf(m_listener.get())->text() + ":" +
               std::to_string(port()) + path;
    }
    std::vector<WebRequest> requests() const {
        const std::lock_guard lock(m_mutex);
        return m_requests;
    }

private:
    int serve() {
        while (Descriptor socket = acceptTcp(m_listener.get(), Deadline::never())) {
            if (!m_tls) {
                TcpStream stream(std::move(socket));
                answer(stream);
            } else if (TlsStream stream(std::move(socket), TlsRole::server, *m_tls);
                       stream.handshake(Deadline::never()) == StreamStatus::done) {
                answer(stream);
            }
        }
        return 0;
    }

    void answer(Stream& stream) {
        const auto receiveMore = [&](std::string& text) {
            std::array<uint8_t, 4096> octets;
            const Stream::Received received = stream.receiveSome(octets, Deadline::never());
            text += textOf(std::span(octets).first(received.count));
            return received.status == StreamStatus::done;
        };
        constexpr std::string_view END = "\r\n\r\n", LENGTH = "Content-Length: ";
        WebRequest request;
        while (!request.has(END))
            if (!receiveMore(request.head))
                return;
        const size_t bodyStart = request.head.find(END) + END.size();
        request.body = request.head.substr(bodyStart);
        request.head.resize(bodyStart);
        if (request.has("Expect: 100"))
            stream.sendAll(octetsOf("HTTP/1.1 100 Continue\r\n\r\n"), Deadline::never());
        if (request.has(LENGTH)) {
            const size_t length = std::stoul(request.head.substr(request.head.find(LENGTH) + LENGTH.size()));
            while (request.body.size() < length && receiveMore(request.body))
                continue;
        }
        {
            const std::lock_guard lock(m_mutex);
            m_requests.push_back(request);
        }
        if (std::string text = m_answer(request); !text.empty())
            stream.sendAll(octetsOf(text), Deadline::never());
        else
            receiveMore(text);
    }

    const Answer m_answer;
    const std::optional<TlsOptions> m_tls;
    const Descriptor m_listener;
    mutable std::mutex m_mutex;
    std::vector<WebRequest> m_requests;
    const int m_task;
};

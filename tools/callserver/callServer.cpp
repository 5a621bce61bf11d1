/*
 * Owns the listening sockets and the links to the phones, and runs the commands that act on them.
 * Incoming RAS datagrams go to the gatekeeper; frames on a link go to the gatekeeper or to the
 * endpoint that ownerOf() finds. An endpoint is attached to one link at a time, even if its phone
 * has two. Connections that the server opens run from connect() through addLink() into
 * m_unconfirmed, and stay there until a first frame arrives. If one closes before that, closed()
 * may schedule another connect().
 */
#include "tools/callserver/callServer.h"

#include <algorithm>

#include "platform/h323/asn1/pdu.h"
#include "tools/callserver/probes.h"

namespace {

// connect() counts down: the first attempt is made with 6 and records 5 as left, and the sixth
// records 0. After that one closes, connect() is called with 0 and gives up.
constexpr int CONNECTION_ATTEMPTS = 6;
constexpr auto RETRY_INTERVAL = std::chrono::milliseconds(500);

Descriptor listeningSocket(const SocketAddress& address) {
    constexpr int BACKLOG = 16;
    Descriptor socket = boundSocket(address, SOCK_STREAM);
    return socket && listen(socket.get(), BACKLOG) == 0 ? std::move(socket) : Descriptor();
}

}  // namespace

// Construction completes even if a port cannot be bound. The descriptor is then empty, and
// hasItsPorts() returns false.
CallServer::CallServer(const SocketAddress& address)
    : m_address(address),
      m_ras(boundSocket(address.withPort(RAS_PORT), SOCK_DGRAM)),
      m_plain(listeningSocket(address.withPort(SIGNALLING_PORT))),
      m_secure(listeningSocket(address.withPort(TLS_PORT))),
      m_listening{whenReadable(m_ras.get(), [this] { readRas(); }),
                  whenReadable(m_plain.get(), [this] { accept(m_plain, false); }),
                  whenReadable(m_secure.get(), [this] { accept(m_secure, true); })},
      m_exchange(m_configuration, address),
      m_gatekeeper(m_configuration, address, m_ras, m_exchange, [this](const Endpoint& endpoint) {
          connect(endpoint.registration().identifier, CONNECTION_ATTEMPTS);
      }) {}

// --- Connections ---

void CallServer::readRas() {
    if (const auto datagram = readDatagram(m_ras))
        m_gatekeeper.receive(datagram->octets, {datagram->sender}, m_responds);
}

// A TCP connection belongs to the phone at its address. On a TLS connection, the phone has to register first.
void CallServer::accept(const Descriptor& listener, bool tls) {
    SocketAddress peer;
    socklen_t size = SocketAddress::capacity();
    Descriptor socket(accept4(listener.get(), peer.data(), &size, SOCK_NONBLOCK | SOCK_CLOEXEC));
    // Until a "profile tls" command has loaded a context, connections to the TLS port are dropped
    // here.
    if (!socket || (tls && !m_tls))
        return;
    // Compares the addresses without their ports, because the phone's TCP connection comes from
    // another port than its RAS messages.
    const auto hasAddress = [&](const Endpoint& endpoint) {
        return endpoint.registration().rasAddress.text() == peer.text();
    };
    addLink(std::move(socket), peer, tls, tls ? nullptr : m_gatekeeper.find(hasAddress));
}

// Takes the identifier instead of an Endpoint, because the phone may unregister while an attempt
// or a retry timer is pending. The endpoint is therefore looked up again at each step. An entry in
// m_connecting is replaced when a new attempt starts for the same phone.
void CallServer::connect(const std::u16string& identifier, int attemptsLeft) {
    const auto matches = [=](const Endpoint& endpoint) { return endpoint.registration().identifier == identifier; };
    const Endpoint* found = m_gatekeeper.find(matches);
    if (!found || attemptsLeft == 0)
        return static_cast<void>(m_connecting.erase(identifier));
    const bool tls = found->registration().overTls;
    const SocketAddress phone = found->registration().rasAddress.withPort(tls ? TLS_PORT : SIGNALLING_PORT);
    // Bound to the server's address, so that the phone sees the connection come from there. The
    // callback shares the ownership, which keeps the socket open after this function has returned.
    const auto socket = std::make_shared<Descriptor>(boundSocket(m_address, SOCK_STREAM));
    // The socket does not block, so this normally returns before the connection exists. It becomes
    // writable when the attempt has succeeded or failed.
    static_cast<void>(::connect(socket->get(), phone.data(), phone.size()));  // if it fails, the link closes
    reportSent(found->name(), "connection");
    m_connecting[identifier] = whenWritable(socket->get(), [=, this] {
        m_connecting.erase(identifier);
        addLink(std::move(*socket), phone, tls, m_gatekeeper.find(matches));
        // addLink() has just appended the new link, so it is the last one.
        m_unconfirmed[m_links.back().get()] = attemptsLeft - 1;
    });
}

void CallServer::addLink(Descriptor socket, const SocketAddress& peer, bool tls, Endpoint* endpoint) {
    // The base class is private, so std::make_shared() could not convert *this itself. The
    // conversion has to happen inside a member.
    Link::Listener& listener = *this;
    m_links.push_back(std::make_shared<Link>(std::move(socket), peer, tls ? m_tls : nullptr, listener));
    // An endpoint that already has a link keeps it. The new link waits in m_links until received()
    // or closed() chooses it.
    if (endpoint && !endpoint->link())
        endpoint->attach(m_links.back());
}

// A phone may have two connections. The signalling channel moves to the second one when the phone sends a message on it
// or closes the first one.
void CallServer::received(Link& link, const TpktFrame& frame) {
    // A first frame proves that the phone uses the connection. If it closes later, closed() does
    // not retry.
    m_unconfirmed.erase(&link);
    // Handled before the owner is looked up, because a phone that is just registering has no
    // endpoint yet. The link is passed along with the address, unlike in readRas().
    if (frame.kind == TpktKind::Ras)
        return m_gatekeeper.receive(frame.message, {link.peer(), link.shared_from_this()}, m_responds);
    Endpoint* endpoint = ownerOf(link);
    if (!endpoint)
        return reportReceived(link.peer().text(), "a message of a phone that is not registered");
    // Attached before the message is handled, so that endpoint->link() is already the connection
    // on which it arrived.
    if (endpoint->link().get() != &link)
        endpoint->attach(link.shared_from_this());
    endpoint->receive(frame.message, m_responds);
}

void CallServer::closed(Link& link) {
    // Takes the entry out, so that no pointer to a closed link stays in the map, but keeps the
    // number of retries for below.
    const auto unconfirmed = m_unconfirmed.extract(&link);
    m_links.remove(link.shared_from_this());
    Endpoint* endpoint = ownerOf(link);
    reportReceived(endpoint ? endpoint->name() : link.peer().text(), "closed");
    if (!endpoint || endpoint->link().get() != &link)
        return;
    const auto second =
        std::ranges::find(m_links, link.peer().text(), [](auto& other) { return other->peer().text(); });
    endpoint->attach(second == m_links.end() ? nullptr : *second);
    // A retry follows only if the server had opened the connection, nothing was received on it and
    // the phone has no other one.
    if (!unconfirmed || endpoint->link())
        return;
    const std::u16string identifier = endpoint->registration().identifier;
    m_connecting[identifier] =
        after(RETRY_INTERVAL, [=, this, left = unconfirmed.mapped()] { connect(identifier, left); });
}

// The exact link is tried first. The address is the fallback for links that are not attached, such
// as the second connection of a phone.
Endpoint* CallServer::ownerOf(const Link& link) {
    if (Endpoint* user = m_gatekeeper.find([&](const Endpoint& endpoint) { return endpoint.link().get() == &link; }))
        return user;
    return m_gatekeeper.find(
        [&](const Endpoint& endpoint) { return endpoint.registration().rasAddress.text() == link.peer().text(); });
}

// --- Commands ---

void CallServer::execute(const std::string& line) {
    static const std::map<std::string, void (CallServer::*)(Words&)> COMMANDS{
        {"send", &CallServer::sendFrame},        {"nsd", &CallServer::sendNsd},
        {"next", &CallServer::planNextResponse}, {"urq", &CallServer::unregister},
        {"silent", &CallServer::silence},        {"close", &CallServer::closeChannel},
        {"connect", &CallServer::openChannel},   {"ring", &CallServer::ring},
        {"raw", &CallServer::sendRaw},           {"ping", &CallServer::ping},
        {"trace", &CallServer::trace},
    };
    Words words(line);
    if (words.empty())
        return;
    // Happens before the name is looked up, so even an unknown command clears the responses.
    m_gatekeeper.clearResponses();
    const std::string command = words.word();
    // The server's own commands take precedence over those of the configuration, which returns
    // false if it does not know the name either.
    if (const auto found = COMMANDS.find(command); found != COMMANDS.end())
        (this->*found->second)(words);
    else if (!m_configuration.execute(command, words))
        throw BadCommand("unknown: " + command);
    // Configuration::execute() has stored the file names by now, so the context can be loaded from
    // them.
    if (command == "profile" && m_configuration.profile == Profile::Tls)
        m_tls = loadTlsContext(m_configuration.certificateFile, m_configuration.keyFile);
}

Endpoint& CallServer::registeredPhone(Words& words) {
    const std::string name = words.word();
    if (Endpoint* endpoint = m_gatekeeper.find([&](const Endpoint& other) { return other.name() == name; }))
        return *endpoint;
    throw BadCommand(name + " is not registered");
}

namespace {

// Returns its argument so that it can wrap registeredPhone(). The command then fails before its
// other words are read.
Endpoint& withChannel(Endpoint& endpoint) {
    if (!endpoint.hasChannel())
        throw BadCommand(endpoint.name() + " has no channel");
    return endpoint;
}

}  // namespace

void CallServer::sendFrame(Words& words) {
    Endpoint& endpoint = withChannel(registeredPhone(words));
    endpoint.send(Stimuli().add(words.hexadecimal()));
}

// Unlike sendFrame(), this bypasses Stimuli and Endpoint::send(), and hands the octets to the link
// itself.
void CallServer::sendRaw(Words& words) {
    const Endpoint& endpoint = withChannel(registeredPhone(words));
    endpoint.link()->sendRaw(words.hexadecimal());
}

// If the message changes the phone's extension, the server updates its own record of the phone's user.
void CallServer::sendNsd(Words& words) {
    Endpoint& endpoint = withChannel(registeredPhone(words));
    const Octets encoded = words.hexadecimal();
    // Sent before it is decoded, so a test can also send octets that are not a valid message.
    endpoint.sendNsd(encoded);
    nsd::NonStandardDataMessage message;
    const bool readable = asn1_decode_pdu(encoded, message) == stackSuccess;
    const auto* update = readable ? std::get_if<nsd::LoginInfoUpdate>(&message) : nullptr;
    if (update && asn1::alternativeOf(*update) == nsd::LoginInfoUpdate::forgetExtPwd)
        return endpoint.changeUser({});
    // `update` may be null here, which makes `login` null too. An unreadable message, another kind
    // or an unknown extension thus ends at the next check, with the user unchanged.
    const auto* login = std::get_if<nsd::NewExtPwd>(update);
    const auto user = login ? m_configuration.users.find(login->userExtension) : m_configuration.users.end();
    if (user == m_configuration.users.end())
        return;
    endpoint.changeUser(user->second);
    endpoint.sendNsd(nonStandard(nsd::LoginInfoUpdate(user->second.buttons)).data);
}

void CallServer::planNextResponse(Words& words) {
    // oneOf() returns the position of the word, so this list must have the order of RequestKind,
    // and the next one that of the enum.
    const auto kind = static_cast<RequestKind>(words.oneOf({"grq", "rrq", "keepalive", "arq"}));
    enum { REJECT, NSD, WAIT };
    const size_t way = words.oneOf({"reject", "nsd", "wait"});
    PlannedResponse plan;
    if (way == REJECT)
        plan.rejectReason = words.number();
    if (way == WAIT)
        plan.wait = std::chrono::milliseconds(words.number());
    // Read for all three ways, after the number if there is one.
    plan.nsd = words.hexadecimal();
    m_gatekeeper.planResponse(kind, plan);
}

void CallServer::unregister(Words& words) {
    Endpoint& endpoint = registeredPhone(words);
    const auto reason = static_cast<h225::UnregRequestReason>(words.number());
    std::optional<nsd::LogoutRequest> why;
    if (!words.empty())
        why = {.forceLogout = true, .reason = words.number()};
    // `why` has a value here: words can be left only if the previous branch has run.
    if (!words.empty())
        why->text = words.rest();
    m_gatekeeper.unregister(endpoint, reason, why);
}

void CallServer::silence(Words& words) {
    // "silent on" gives position 0 and so false, which means that the server does not respond;
    // "silent off" gives 1 and so true.
    m_responds = words.oneOf({"on", "off"}) != 0;
}

void CallServer::closeChannel(Words& words) {
    Endpoint& endpoint = withChannel(registeredPhone(words));
    enum { FIN, RESET, RELEASE };
    const size_t way = words.oneOf({"fin", "reset", "release"});
    // Without this, closed() would take the deliberate end of an unconfirmed connection for a
    // failed attempt and connect again.
    m_unconfirmed.erase(endpoint.link().get());
    if (way == RELEASE)
        endpoint.sendReleaseComplete();
    else if (way == RESET)
        endpoint.link()->reset();
    else
        endpoint.link()->close();
}

void CallServer::openChannel(Words& words) {
    // With 1, no retries are left after this attempt.
    connect(registeredPhone(words).registration().identifier, 1);
}

void CallServer::ring(Words& words) {
    m_exchange.ringFromEcho(registeredPhone(words).user().extension);
}

void CallServer::ping(Words& words) {
    Endpoint& endpoint = withChannel(registeredPhone(words));
    // The phone's name has been consumed, so pingRequest() reads its arguments from the words
    // after it.
    endpoint.sendNsd(nonStandard(pingRequest(words)).data);
}

void CallServer::trace(Words& words) {
    Endpoint& endpoint = withChannel(registeredPhone(words));
    endpoint.sendNsd(nonStandard(traceRequest(words)).data);
}

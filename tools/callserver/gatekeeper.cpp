/*
 * Answers the RAS requests of H.323 phones, and tracks which phones are registered and for which
 * user. receive() decodes a message; serve() checks its signature, repeats the answer to a
 * retransmission or takes a planned response; then an overload of handle() does the work and
 * answers through respond(). A user's login over UDP builds on an earlier discovery, which has
 * left its challenge or session under the phone's address and port. Later requests find their
 * phone by the identifier that logIn() has assigned. respond() records what it sends, so that
 * serve() can repeat it.
 */
#include "tools/callserver/gatekeeper.h"

#include <algorithm>

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/identifiers.h"

using namespace h225;

namespace {

constexpr uint16_t LOGGED_IN_ELSEWHERE = 2009;

// What all kinds of requests have in common.
struct Heading {
    std::string name;
    // Without a kind, no planned response can apply to the request.
    std::optional<RequestKind> kind;
    std::string extension;
    // If this is set but matches no registered phone, serve() logs the phone as "unknown". If it
    // is not set, the extension names the phone.
    std::optional<std::u16string> endpoint;
};

// Looks only at the first alias. The result is empty if there is none or if it is not a string,
// and the handlers take that as a phone without a user.
std::string extensionOf(const std::optional<std::vector<AliasAddress>>& aliases) {
    const auto* digits = aliases && !aliases->empty() ? std::get_if<std::string>(&aliases->front()) : nullptr;
    return digits ? *digits : "";
}

// Returns nothing if the parameter is absent, cannot be read as one of our messages, or holds
// another kind of message than `Content`.
template <class Content>
std::optional<Content> contentOf(const std::optional<NonStandardParameter>& parameter) {
    const auto message = nsdOf(parameter);
    return message && std::holds_alternative<Content>(*message) ? std::optional(std::get<Content>(*message))
                                                                : std::nullopt;
}

Heading headingOf(const GatekeeperRequest& message) {
    // A first token without a Diffie-Hellman key means that the phone wants to resume. This only
    // affects the name in the log; the handler passes the token to KeySession::agree() in either
    // case.
    const bool resumes = message.tokens && !message.tokens->empty() && !message.tokens->front().dhkey;
    return {resumes ? "GRQ resuming" : "GRQ", RequestKind::Discovery, extensionOf(message.endpointAlias)};
}

Heading headingOf(const RegistrationRequest& message) {
    // `keepAlive` is optional: an absent value counts as false, and makes the request a login.
    if (message.keepAlive == true)
        return {"RRQ keepalive", RequestKind::KeepAlive, "", message.endpointIdentifier};
    return {"RRQ login", RequestKind::Login, extensionOf(message.terminalAlias)};
}

Heading headingOf(const UnregistrationRequest& message) {
    return {.name = "URQ", .endpoint = message.endpointIdentifier};
}

Heading headingOf(const AdmissionRequest& message) {
    return {"ARQ", RequestKind::Admission, "", message.endpointIdentifier};
}

Heading headingOf(const NonStandardMessage& message) {
    const auto request = contentOf<nsd::SwitchInfoRequest>(message.nonStandardData);
    return {.name = "NSM", .endpoint = request ? std::optional(request->endpointId) : std::nullopt};
}

bool isSigned(const KeySession& session, const Octets& encoded, const Tokens& tokens) {
    return tokens && !tokens->empty() && session.isAuthentic(encoded, tokens->front());
}

// Compares only which alternative each offer is, not the content of the alternative. A phone that
// sends no list offers nothing.
bool offers(const GatekeeperRequest& message, const h235::AuthenticationMechanism& mechanism) {
    return std::ranges::any_of(
        message.authenticationCapability.value_or(std::vector<h235::AuthenticationMechanism>{}),
        [&](const auto& offer) { return asn1::alternativeOf(offer) == asn1::alternativeOf(mechanism); });
}

// Returns whether the phone is probably gone. A phone that loses power neither unregisters nor closes its connection.
bool hasLeft(const Endpoint& endpoint) {
    const Registration& registration = endpoint.registration();
    // A missing link counts only if the phone has to open the channel. If that is the server's
    // task, only the expiry of the registration tells.
    return registration.expires < Clock::now() || (registration.opener == ChannelOpener::Phone && !endpoint.link());
}

h235::AuthenticationMechanism mechanismOf(Profile profile) {
    if (profile == Profile::KeyExchange)
        return identifiers::integrityToken;
    return profile == Profile::Tls ? h235::AuthenticationMechanism::tls : h235::AuthenticationMechanism::pwdSymEnc;
}

}  // namespace

Gatekeeper::Gatekeeper(const Configuration& configuration, const SocketAddress& server, const Descriptor& socket,
                       Exchange& exchange, Connector connector)
    : m_configuration(configuration),
      m_responses(configuration, server),
      m_socket(socket),
      m_exchange(exchange),
      m_connect(std::move(connector)) {}

void Gatekeeper::receive(const Octets& encoded, const RasPeer& peer, bool responds) {
    RasMessage message;
    if (asn1_decode_pdu(encoded, message) != stackSuccess)
        return reportReceived(peer.address.text(), "a damaged message");
    std::visit(
        [&]<class Message>(const Message& content) {
            // Only messages with an overload of headingOf() count as requests. A new kind of
            // request thus needs both a headingOf() and a handle(); without the former it is
            // merely logged.
            if constexpr (requires { headingOf(content); })
                serve(content, {encoded, peer, content.requestSeqNum}, responds);
            else
                reportReceived(peer.address.text(),
                               std::same_as<Message, UnregistrationConfirm> ? "UCF" : "no request");
        },
        message);
}

template <class Message>
void Gatekeeper::serve(const Message& message, Request request, bool responds) {
    const Heading heading = headingOf(message);
    const std::string source = withPortText(request.peer.address);
    // A request without an identifier, such as a login, finds no endpoint here. Its session stays
    // empty, so the check below is skipped and the handler has to authenticate the phone itself.
    const Endpoint* endpoint = endpointOf(heading.endpoint);
    request.phone = endpoint ? endpoint->name() : heading.endpoint ? "unknown" : phoneName(heading.extension);
    request.session = endpoint ? endpoint->registration().session : nullptr;
    reportReceived(request.phone, heading.name);
    if (request.session && !isSigned(*request.session, request.encoded, message.tokens))
        return reportReceived(request.phone, "a message with a wrong check value");
    // The check value has been verified by now, so that a wrong one is logged even if this server
    // does not respond.
    if (!responds)
        return;
    // Comes before the plans, so that a retransmission does not use up a plan meant for the next
    // request. During a delay the recorded answer is RequestInProgress, so a retransmission gets
    // that again and starts no second timer.
    if (const auto& [asked, answered] = m_lastResponses[source]; asked == request.encoded)
        return transmit(answered, request.peer);

    if (auto* planned = heading.kind ? &m_plannedResponses[*heading.kind] : nullptr; planned && !planned->empty()) {
        request.plan = planned->front();
        planned->pop_front();
    }
    if (request.plan.wait.count() == 0)
        return handle(message, request);
    constexpr auto MARGIN = std::chrono::seconds(1);
    // Announces one second more than the real delay, so that the response arrives before the
    // phone's time is up: a wait of 3000 ms is announced as 4000 ms.
    respond(RequestInProgress{.delay = static_cast<uint16_t>((request.plan.wait + MARGIN).count())}, request, "RIP");
    // The timer fires after this call has returned, so the lambda holds copies of the message and
    // the request. The copied peer also keeps a TLS link object alive until then.
    m_waiting[source] = after(request.plan.wait, [=, this]() mutable { handle(message, request); });
}

void Gatekeeper::handle(const GatekeeperRequest& message, Request& request) {
    const auto reject = [&](GatekeeperRejectReason reason) {
        respond(m_responses.gatekeeperReject(reason), request, "GRJ " + std::to_string(static_cast<int>(reason)));
    };
    const std::string extension = extensionOf(message.endpointAlias);
    const auto user = m_configuration.users.find(extension);
    const Profile profile = m_configuration.profile;
    if (request.plan.rejectReason)
        return reject(GatekeeperRejectReason{*request.plan.rejectReason});
    // A phone without a user gets neither a challenge nor a session, and nothing is stored for its
    // login.
    if (extension.empty())
        return respond(m_responses.gatekeeperConfirm(false), request, "GCF");
    if (user == m_configuration.users.end())
        return reject(GatekeeperRejectReason::terminalExcluded);
    if (!offers(message, mechanismOf(profile)))
        return reject(GatekeeperRejectReason::securityDenial);

    GatekeeperConfirm confirm = m_responses.gatekeeperConfirm(profile == Profile::Tls);
    confirm.authenticationMode = mechanismOf(profile);
    Discovery discovery{extension, newChallenge()};
    if (profile == Profile::Password) {
        confirm.algorithmOID = identifiers::des56New;
        confirm.tokens = {{discovery.challenge}};
    } else if (profile == Profile::KeyExchange) {
        confirm.algorithmOID = identifiers::h235Profile;
        // agree() gets a reference to the only token of the confirmation, to fill in the server's
        // part of the exchange. If the phone has sent no token, or the agreement fails, the
        // session stays empty and the request is rejected.
        if (message.tokens && !message.tokens->empty())
            discovery.session = KeySession::agree(message.tokens->front(), user->second.password, m_masterKeys,
                                                  confirm.tokens.emplace(1).front());
        if (!discovery.session)
            return reject(GatekeeperRejectReason::securityDenial);
    }
    // Must precede respond(), which signs the confirmation with the session just agreed.
    request.session = discovery.session;
    m_discoveries[withPortText(request.peer.address)] = discovery;
    respond(confirm, request, "GCF");
}

void Gatekeeper::handle(const RegistrationRequest& message, Request& request) {
    if (message.keepAlive == true)
        return keepAlive(message, request);
    const auto reject = [&](RegistrationRejectReason reason) {
        respond(m_responses.registrationReject(reason), request, "RRJ " + std::to_string(static_cast<int>(reason)));
    };
    const std::string extension = extensionOf(message.terminalAlias);
    const auto user = m_configuration.users.find(extension);
    const auto login = contentOf<nsd::LoginRequest>(message.nonStandardData);
    // Creates an empty entry if this address has made no discovery. Its empty extension then fails
    // the comparison below, and knowsPassword() can rely on the entry's existence.
    const Discovery& discovery = m_discoveries[withPortText(request.peer.address)];
    // Set before the first rejection, so that rejections are signed too.
    request.session = extension.empty() ? nullptr : discovery.session;
    if (request.plan.rejectReason)
        return reject(RegistrationRejectReason{*request.plan.rejectReason});
    if (!login)
        return reject(RegistrationRejectReason::invalidTerminalType);
    if (extension.empty())
        return logIn(*login, request, {});
    if (user == m_configuration.users.end())
        return reject(RegistrationRejectReason::invalidAlias);
    // Over UDP, the discovery must have been for the same user: after a discovery for 4711, a
    // login as 4712 is rejected. Over TLS no discovery is needed, since the login itself carries
    // the password.
    if (!request.peer.link && discovery.extension != extension)
        return reject(RegistrationRejectReason::discoveryRequired);
    if (!knowsPassword(message, request, user->second))
        return reject(RegistrationRejectReason::securityDenial);
    logIn(*login, request, user->second);
}

// The proof depends on the transport and the profile: the password itself over TLS, a signature
// with the session key after a key exchange, otherwise an answer to the challenge of the
// discovery.
bool Gatekeeper::knowsPassword(const RegistrationRequest& message, const Request& request, const User& user) const {
    if (request.peer.link)
        return carriesPassword(message, user.password);
    if (request.session)
        return isSigned(*request.session, request.encoded, message.tokens);
    return answersChallenge(message, m_discoveries.at(withPortText(request.peer.address)).challenge, user.password);
}

void Gatekeeper::logIn(const nsd::LoginRequest& login, const Request& request, const User& user) {
    const auto isThisPhone = [&](const Endpoint& other) {
        const Registration& registration = other.registration();
        return registration.macAddress == login.macAddress &&
               registration.rasAddress.text() == request.peer.address.text();
    };
    const auto hasThisUser = [&](const Endpoint& other) { return other.user().extension == user.extension; };
    // Several phones may be registered without a user, so an empty extension is no conflict. Nor
    // is a repeated login from the same phone.
    if (Endpoint* holder = find(hasThisUser); holder && !user.extension.empty() && !isThisPhone(*holder)) {
        if (!login.forceLogin && !hasLeft(*holder)) {
            RegistrationReject reject = m_responses.registrationReject(RegistrationRejectReason::undefinedReason);
            reject.nonStandardData = nonStandard(nsd::LoginDenied{nsd::LoginDeniedReason::userLoggedIn});
            return respond(reject, request, "RRJ in use");
        }
        // Deletes `holder`, which must not be used afterwards.
        unregister(*holder, UnregRequestReason::reregistrationRequired,
                   nsd::LogoutRequest{true, LOGGED_IN_ELSEWHERE, "Logged in elsewhere"});
    }

    Endpoint* endpoint = find(isThisPhone);
    // The endpoint survives a new login only if the phone, its user and the calls are all
    // unchanged: the phone must report a call, and the server must know one. Otherwise a fresh
    // endpoint replaces it.
    const bool keepsCalls = endpoint && hasThisUser(*endpoint) && login.callPresent && endpoint->hasCall();
    if (endpoint && !keepsCalls)
        remove(*endpoint);
    if (!keepsCalls)
        endpoint = &m_endpoints.emplace_back(m_exchange, user);
    // Each login gets a new identifier, even if the calls are kept. Requests with the former
    // identifier then match no phone.
    const std::string identifier = hexadecimal(randomOctets(4));
    const bool overTls = request.peer.link != nullptr;
    endpoint->handleRegistration({{identifier.begin(), identifier.end()},
                                  request.peer.address,
                                  login.macAddress,
                                  request.session,
                                  overTls,
                                  m_configuration.opener,
                                  Clock::now() + m_responses.timeToLive()});
    endpoint->attach(request.peer.link);
    respond(m_responses.loginConfirm(endpoint->registration().identifier, overTls, user, keepsCalls), request,
            "RCF login");
    // Connects only after the confirmation has been sent. A TLS phone already has its link.
    if (m_configuration.opener == ChannelOpener::Server && !overTls)
        m_connect(*endpoint);
}

void Gatekeeper::keepAlive(const RegistrationRequest& message, Request& request) {
    Endpoint* endpoint = endpointOf(message.endpointIdentifier);
    if (!endpoint || request.plan.rejectReason) {
        // This reason tells a phone that the server does not know, for example after a restart of
        // the server, to log in again. A planned reason takes precedence.
        const auto unknown = static_cast<uint16_t>(RegistrationRejectReason::fullRegistrationRequired);
        const uint16_t reason = request.plan.rejectReason.value_or(unknown);
        return respond(m_responses.registrationReject(RegistrationRejectReason{reason}), request,
                       "RRJ " + std::to_string(reason));
    }
    endpoint->renewUntil(Clock::now() + m_responses.timeToLive());
    const Registration& registration = endpoint->registration();
    respond(m_responses.keepAliveConfirm(registration.identifier, registration.overTls), request, "RCF keepalive");
    // Opens a lost channel again, so that a keepalive also repairs the connection.
    if (registration.opener == ChannelOpener::Server && !endpoint->link())
        m_connect(*endpoint);
}

void Gatekeeper::handle(const UnregistrationRequest& message, Request& request) {
    // Also confirms the request of an unknown phone, which then has nothing to remove.
    respond(UnregistrationConfirm{}, request, "UCF");
    if (const Endpoint* endpoint = endpointOf(message.endpointIdentifier))
        remove(*endpoint);
}

void Gatekeeper::handle(const AdmissionRequest& message, Request& request) {
    const Endpoint* endpoint = endpointOf(message.endpointIdentifier);
    if (!endpoint || request.plan.rejectReason) {
        const auto unknown = static_cast<uint16_t>(AdmissionRejectReason::callerNotRegistered);
        const uint16_t reason = request.plan.rejectReason.value_or(unknown);
        return respond(AdmissionReject{.rejectReason = AdmissionRejectReason{reason}}, request,
                       "ARJ " + std::to_string(reason));
    }
    respond(m_responses.admissionConfirm(message, endpoint->registration().overTls), request, "ACF");
    // Here the server connects whoever is the configured opener, since the phone is about to make
    // a call.
    if (!endpoint->link())
        m_connect(*endpoint);
}

void Gatekeeper::handle(const NonStandardMessage& message, Request& request) {
    const auto asked = contentOf<nsd::SwitchInfoRequest>(message.nonStandardData);
    // Other non-standard messages, and requests with an unknown identifier, get no answer.
    if (const Endpoint* endpoint = asked ? endpointOf(asked->endpointId) : nullptr)
        respond(RasResponses::switchInformation(*asked, endpoint->user()), request, "NSM");
}

void Gatekeeper::unregister(Endpoint& endpoint, UnregRequestReason reason,
                            const std::optional<nsd::LogoutRequest>& why) {
    const Registration& registration = endpoint.registration();
    // `encoded` stays empty. respond() records it as the last request from this address, and since
    // no decodable request is empty, the next one is handled afresh. The message must go out
    // before remove(), which invalidates `registration`.
    const Request unsolicited{.peer = {registration.rasAddress, registration.overTls ? endpoint.link() : nullptr},
                              .sequenceNumber = ++m_sequenceNumber,
                              .phone = endpoint.name(),
                              .session = registration.session};
    respond(m_responses.unregistration(registration.identifier, reason, why), unsolicited, "URQ");
    remove(endpoint);
}

template <class Message>
void Gatekeeper::respond(Message message, const Request& request, const std::string& what) {
    constexpr bool IS_SIGNED = !std::same_as<Message, GatekeeperReject> && !std::same_as<Message, RequestInProgress>;
    const bool signs = IS_SIGNED && request.session;
    message.requestSeqNum = request.sequenceNumber;
    if (!request.plan.nsd.empty())
        message.nonStandardData = NonStandardParameter{identifiers::nonStandardData, request.plan.nsd};
    // Keeps tokens that a handler has set, such as the server's part of a key exchange.
    if (signs && !message.tokens)
        message.tokens = {{request.session->token()}};
    Octets encoded;
    // On failure nothing is sent or recorded, so a retransmission is handled again.
    if (asn1_encode_pdu(RasMessage(std::move(message)), encoded) != stackSuccess)
        return reportSent(request.phone, "nothing: " + what + " cannot be encoded");
    // The check value covers the encoded octets, so signing has to follow the encoding, and the
    // signed form is what gets recorded.
    if (signs)
        request.session->sign(encoded);
    reportSent(request.phone, what);
    m_lastResponses[withPortText(request.peer.address)] = {request.encoded, encoded};
    transmit(encoded, request.peer);
}

void Gatekeeper::transmit(const Octets& encoded, const RasPeer& peer) {
    if (peer.link)
        peer.link->send(TpktKind::Ras, encoded);
    else
        writeDatagram(m_socket, encoded, peer.address);
}

// Searches from the back, where logIn() adds new endpoints. The pointer stays valid while other
// phones come and go, because a std::list does not move its elements.
Endpoint* Gatekeeper::find(const std::function<bool(const Endpoint&)>& matches) {
    const auto found = std::find_if(m_endpoints.rbegin(), m_endpoints.rend(), matches);
    return found == m_endpoints.rend() ? nullptr : &*found;
}

Endpoint* Gatekeeper::endpointOf(const std::optional<std::u16string>& identifier) {
    return find([&](const Endpoint& endpoint) { return endpoint.registration().identifier == identifier; });
}

// Compares addresses, not contents, so exactly this element goes. The caller's reference is
// invalid afterwards.
void Gatekeeper::remove(const Endpoint& endpoint) {
    m_endpoints.remove_if([&](const Endpoint& other) { return &other == &endpoint; });
}

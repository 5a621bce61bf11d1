/*
 * Turns the Q.931 messages of one phone into actions for the exchange, and the exchange's output
 * into messages. receive() parses and authenticates a message, then passes it to handleSetup(), or
 * through handleControl() and handleFrame() to Exchange::handle(). In the other direction, send(),
 * setMedia(), sendNsd() and sendReleaseComplete() end in sendMessage(), which needs both a link
 * and the call reference of a Setup. The key session of the registration, if there is one,
 * determines how messages are checked, frames encrypted and media keys wrapped.
 */
#include "tools/callserver/endpoint.h"

#include <algorithm>

#include "manager/ras/nsdMessage.h"
#include "platform/h323/identifiers.h"
#include "platform/h323/q931/q931Coding.h"
#include "tools/callserver/probes.h"

namespace {

constexpr size_t MAX_MESSAGE_LENGTH = 3066;

// The token is the raw content of the first parameter of the first generic data.
std::optional<h235::ClearToken> tokenOf(const h225::H323_UU_PDU& content) {
    if (!content.genericData || content.genericData->empty())
        return std::nullopt;
    const auto& parameters = content.genericData->front().parameters;
    if (!parameters || parameters->empty() || !parameters->front().content)
        return std::nullopt;
    const auto* raw = std::get_if<Octets>(&*parameters->front().content);
    h235::ClearToken token;
    return raw && asn1_decode_pdu(*raw, token) == stackSuccess ? std::optional(token) : std::nullopt;
}

std::string textOf(const std::optional<MediaPath>& path) {
    return path ? withPortText(path->farEnd) : "null";
}

}  // namespace

std::string phoneName(const std::string& extension) {
    return extension.empty() ? "unnamed" : extension;
}

// The link goes first, so that hasChannel() is false and nothing is sent to this phone while the
// exchange releases its calls. After removeStation() the reference m_station is dangling.
Endpoint::~Endpoint() {
    m_link.reset();
    m_exchange.removeStation(m_station);
}

// Every state except Idle counts, so a held call or a busy tone is a call too.
bool Endpoint::hasCall() const {
    return std::ranges::any_of(m_station.appearances,
                               [](const Appearance& appearance) { return appearance.state != Appearance::Idle; });
}

void Endpoint::handleRegistration(Registration registration) {
    m_registration = std::move(registration);
    // Without a call reference hasChannel() is false until the next Setup. The station is left
    // alone, which is why its calls continue.
    m_callReference.reset();
}

// The call reference is kept: if a Setup was handled since the last login, a new link can be used
// for sending at once.
void Endpoint::attach(std::shared_ptr<Link> link) {
    m_link = std::move(link);
    m_exchange.notifyPhones();
}

void Endpoint::receive(const Octets& encoded, bool responds) {
    Q931Message message;
    if (q931_parse_message(encoded, message) != stackSuccess || !message.userInformation)
        return reportReceived(name(), "a damaged message");
    const h225::H323_UU_PDU& content = message.userInformation->h323_uu_pdu;
    // A Release Complete is only logged, before the check value is looked at, and changes no state
    // here.
    if (message.type == Q931Type::RELEASE_COMPLETE)
        return reportReceived(name(), "Release Complete");
    // The check covers the message as it was encoded, so the original octets are passed along with
    // the parsed form.
    if (!isAuthentic(message, encoded))
        return reportReceived(name(), "a message with a wrong check value");
    if (const auto* setup = std::get_if<h225::Setup_UUIE>(&content.h323_message_body))
        return handleSetup(message, *setup, responds);
    if (message.type == Q931Type::FACILITY)
        return reportReceived(name(), "Facility");
    // Only messages that are neither a Setup nor a Facility get here. One message may carry
    // several controls, which are handled in their order.
    for (const auto& control : content.nonStandardControl.value_or(std::vector<h225::NonStandardParameter>{}))
        handleControl(control, responds);
}

// Without a key session every message passes. With one, a message without a readable token fails,
// just like one with a wrong value.
bool Endpoint::isAuthentic(const Q931Message& message, const Octets& encoded) const {
    const auto token = tokenOf(message.userInformation->h323_uu_pdu);
    return !m_registration.session || (token && m_registration.session->isAuthentic(encoded, *token));
}

void Endpoint::handleSetup(const Q931Message& message, const h225::Setup_UUIE& setup, bool responds) {
    reportReceived(name(), "Setup");
    if (!responds)
        return;
    // The call reference must be set before the Connect, since sendMessage() sends nothing without
    // it and copies it into the message. The offers must be read before channelsFor() answers
    // them.
    m_callReference = message.callReference;
    m_callIdentifier = setup.callIdentifier;
    m_offers = PhoneOffers(setup.fastStart.value_or(h225::FastStart{}));
    m_station.rtpAddress = m_offers.rtpAddress();
    reportSent(name(), "Connect " + textOf(m_station.media()));
    sendMessage(Q931Type::CONNECT, {h225::Connect_UUIE{.protocolIdentifier = identifiers::h225Version2,
                                                       .conferenceID = setup.conferenceID,
                                                       .callIdentifier = m_callIdentifier,
                                                       .fastStart = channelsFor(m_station.media())}});
    // The Connect is sent before this, so that the frames caused by notifyPhones() follow it on
    // the new channel.
    m_station.handleNewChannel();
    m_exchange.notifyPhones();
}

void Endpoint::handleControl(const h225::NonStandardParameter& control, bool responds) {
    const KeySession* session = m_registration.session.get();
    // If the control is not one of these messages, its data is a bare frame. Such a frame is
    // accepted only without a key session; otherwise it is logged and dropped.
    const auto foreign = NsdMessage::fromNonStandard(control);
    if (!foreign)
        return session ? reportReceived(name(), "a frame in the clear") : handleFrame(control.data, responds);
    auto message = foreign->decode();
    if (!message)
        return reportReceived(name(), "a damaged NSD");
    auto* secret = std::get_if<nsd::PrivateControl>(&*message);
    // Decryption works in place: afterwards encryptedData holds the plain frame. If there is no
    // session, no initialisation vector or decryption fails, the message is not treated as a frame
    // and goes on to the log below.
    if (secret && session && secret->initVect && session->decrypt(secret->encryptedData, *secret->initVect))
        return handleFrame(secret->encryptedData, responds);
    if (const auto answer = probeResponseText(*message))
        return reportReceived(name(), *answer);
    reportReceived(name(), "NSD " + std::to_string(asn1::alternativeOf(*message)) + " " + hexadecimal(control.data));
}

void Endpoint::handleFrame(const Octets& frame, bool responds) {
    reportReceived(name(), hexadecimal(frame));
    // The frame is logged in either case, but without `responds` the exchange does not learn of
    // it.
    if (responds)
        m_exchange.handle(m_station, readUserAction(frame));
}

void Endpoint::send(const Stimuli& stimuli) {
    Octets frame = stimuli.frame();
    // Logged before encryption, which overwrites the frame in place.
    reportSent(name(), hexadecimal(frame));
    if (!m_registration.session)
        return sendControl(identifiers::stimulusData, frame);
    // The phone needs the initialisation vector to decrypt, so it travels next to the encrypted
    // frame.
    const Octets iv = m_registration.session->encrypt(frame);
    sendControl(identifiers::signallingNonStandardData,
                NsdMessage::encode(nsd::PrivateControl{{identifiers::integrityToken, frame, iv}}).value());
}

void Endpoint::setMedia(const std::optional<MediaPath>& path) {
    reportSent(name(), "Facility " + textOf(path));
    sendMessage(Q931Type::FACILITY, {h225::Facility_UUIE{.protocolIdentifier = identifiers::h225Version2,
                                                         .callIdentifier = m_callIdentifier,
                                                         .fastStart = channelsFor(path)}});
}

void Endpoint::sendNsd(const Octets& encoded) {
    reportSent(name(), "NSD");  // its content is not logged: it may include a password
    sendControl(identifiers::signallingNonStandardData, encoded);
}

void Endpoint::sendReleaseComplete() {
    reportSent(name(), "Release Complete");
    sendMessage(Q931Type::RELEASE_COMPLETE, {h225::ReleaseComplete_UUIE{.protocolIdentifier = identifiers::h225Version2,
                                                                        .callIdentifier = m_callIdentifier}});
}

void Endpoint::sendControl(const asn1::ObjectIdentifier& identifier, const Octets& data) {
    sendMessage(Q931Type::INFORMATION, {.h323_message_body = h225::MessageBody::empty,
                                        .nonStandardControl = {{h225::NonStandardParameter{identifier, data}}}});
}

// The common end of all sending. Without a channel it returns silently, so callers need not check
// for one.
void Endpoint::sendMessage(Q931Type type, h225::H323_UU_PDU content) {
    if (!hasChannel())
        return;
    content.h245Tunnelling = false;
    // The phone sends the Setup, so the server is the called side, even if it was the server that
    // opened the connection.
    const Q931Message message{.callReference = *m_callReference,
                              .fromCalledSide = true,
                              .type = type,
                              .userInformation = h225::H323_UserInformation{std::move(content)}};
    Octets encoded;
    if (q931_build_message(message, encoded, MAX_MESSAGE_LENGTH) != stackSuccess)
        return reportSent(name(), "nothing: the message cannot be encoded");
    m_link->send(TpktKind::Q931, encoded);
}

// Chooses what protects the media keys: the key session if there is one, otherwise the user's
// password. With TLS and no session neither is set, as the connection itself is encrypted.
h225::FastStart Endpoint::channelsFor(const std::optional<MediaPath>& path) const {
    KeyWrapping wrapping{.session = m_registration.session.get()};
    if (!wrapping.session && !m_registration.overTls)
        wrapping.password = user().password;
    return m_offers.channelsFor(path, wrapping);
}

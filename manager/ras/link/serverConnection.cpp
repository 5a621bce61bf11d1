#include "manager/ras/link/serverConnection.h"

#include <mutex>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/phone.h"
#include "core/process/reboot.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/ras/h323Control.h"
#include "manager/ras/link/serverData.h"
#include "manager/ras/link/tlsConnection.h"
#include "manager/ras/media/h245CallControl.h"
#include "manager/ras/rasComm.h"
#include "manager/ras/transport/rasTrace.h"
#include "manager/ras/transport/transportAddress.h"
#include "platform/h323/q931/q931Coding.h"
#include "platform/network/tcpStream.h"
#include "platform/tables/rowFor.h"

namespace {

constexpr int PRIORITY = 149;
constexpr auto HOOK_POLL_INTERVAL = 250ms;

CRASComm& registration() {
    return *CRASComm::getInstance();
}

H323Control& h323Control() {
    return *H323Control::getInstance();
}

const char* describe(DisconnectReason reason) {
    constexpr const char* TEXTS[] = {"the server has closed it", "the server has reset it", "socket/network failure",
                                     "the server has sent a bad frame", "the server has released the channel"};
    return rowFor(TEXTS, reason);
}

}  // namespace

ServerConnection::ServerConnection(SignallingChannel& channel, OpenedBy openedBy, ConnectionParameters parameters)
    : m_channel(channel), m_openedBy(openedBy), m_parameters(std::move(parameters)) {}

template <typename Report>
void ServerConnection::report(Report action) {
    const auto lock = registration().lock();
    if (!m_closed)
        action();
}

// --- Opening ---

void ServerConnection::start(Descriptor accepted) {
    const auto handedOver = std::make_shared<Descriptor>(std::move(accepted));
    m_task = taskSpawn("tcpRcvCntrl", PRIORITY, 0, 0, [self = shared_from_this(), handedOver] {
        self->run(std::move(*handedOver));
        return 0;
    });
    if (m_task <= 0) {
        logWarning("RAS: could not spawn tcpRcvCntrl");
        failToOpen();
    }
}

void ServerConnection::run(Descriptor accepted) {
    if (accepted)
        setSignallingOptions(accepted.get());
    Descriptor connected = accepted ? std::move(accepted) : connectToServer(m_parameters);
    const std::shared_ptr<CCcmsSocket> socket = connected ? secure(std::move(connected)) : nullptr;
    report([&] {
        if (socket)
            install(socket);
        else
            failToOpen();
    });
    while (!m_closed) {
        const std::variant<TpktFrame, DisconnectReason> received = socket->receive();
        if (const auto* frame = std::get_if<TpktFrame>(&received))
            handle(*frame);
        else
            report([&] { fail(std::get<DisconnectReason>(received)); });
    }
}

std::shared_ptr<CCcmsSocket> ServerConnection::secure(Descriptor connected) {
    if (!m_parameters.tls)
        return std::make_shared<CCcmsSocket>(std::make_unique<TcpStream>(std::move(connected)), TpktFormat::Plain);
    TlsConnection tls = connectTls(std::move(connected), m_parameters.server);
    if (tls.refusal)
        report([&] { registration().certFailed(*tls.refusal); });
    return tls.stream ? std::make_shared<CCcmsSocket>(std::move(tls.stream), TpktFormat::WithKind) : nullptr;
}

void ServerConnection::install(std::shared_ptr<CCcmsSocket> socket) {
    socket->applyTCPKeepAlive(registration().linkKeepAlive());
    {
        std::lock_guard lock(m_mutex);
        m_socket = socket;
    }
    if (m_openedBy == OpenedBy::serverResuming) {
        m_hasChannel = true;
        m_channel.resume(std::move(socket));
        return h323Control().CSChannelActive();
    }
    if (m_openedBy == OpenedBy::phone)
        registration().onConnected();
    sendSetupIfDue();
}

void ServerConnection::failToOpen() {
    if (m_openedBy != OpenedBy::phone)
        return fail(DisconnectReason::broken);
    close();
    registration().onConnectFailed();
}

void ServerConnection::sendSetupIfDue() {
    const std::shared_ptr<CCcmsSocket> current = socket();
    if (!current || !registration().isRegistered() || m_hasChannel.exchange(true))
        return;
    std::optional<TtsAnnouncement> tts;
    if (registration().isTtsActive())
        tts = {registration().moduleId(), h323Control().GetCallState()};
    const CDSIPAddress local = registration().connectionParameters().local;
    const std::optional<SocketAddress> forMedia = SocketAddress::of(plainText(local), 0);
    h225::FastStart offer = forMedia ? H245CallControl::prepareFastStart(*forMedia) : h225::FastStart();
    if (!offer.empty() && m_channel.setUp(current, local, std::move(offer), tts))
        return;
    logWarning("tcpRcvCntrl: could not send Setup msg");
    fail(DisconnectReason::broken);
}

std::shared_ptr<CCcmsSocket> ServerConnection::socket() const {
    std::lock_guard lock(m_mutex);
    return m_socket;
}

// --- Closing ---

bool ServerConnection::close() {
    if (m_closed.exchange(true))
        return false;
    if (const std::shared_ptr<CCcmsSocket> current = socket())
        current->shutDown();
    m_channel.close();
    if (m_task > 0 && m_task != taskIdSelf())
        taskDelete(m_task);
    if (m_parameters.tls)
        clearServerCertificate();
    std::lock_guard lock(m_mutex);
    m_socket.reset();
    return m_hasChannel || m_openedBy != OpenedBy::phone;
}

void ServerConnection::fail(DisconnectReason reason) {
    logWarning("The signalling connection is lost: %s", describe(reason));
    const bool hadChannel = close();
    sendToTask(TASK_PHONE, STOP_RINGING);
    if (!hadChannel)
        return;
    if (reason == DisconnectReason::reset)
        h323Control().CSChannelClosedByServer();
    else if (reason == DisconnectReason::closedGracefully)
        h323Control().serverSentFin();
    else
        h323Control().CSChannelFailed();
}

// --- Reading ---

void ServerConnection::handle(const TpktFrame& frame) {
    Q931Message message;
    if (frame.kind == TpktKind::Ras) {
        report([&] { registration().processIncomingMsg(frame.message); });
    } else if (q931_parse_message(frame.message, message) == stackSuccess) {
        handleQ931(message);
    } else {
        traceUndecodable("Q.931", frame.message);
        report([&] {
            h323Control().ReleaseCompleteOnCall();
            fail(DisconnectReason::badFrame);
        });
    }
    if (!m_hasChannel)
        report([&] { sendSetupIfDue(); });
}

// Handles stimuli and media without the lock `libUserServices`, so that they never wait for registration.
void ServerConnection::handleQ931(const Q931Message& message) {
    const Q931Indication indication = m_closed ? Q931Indication::NONE : m_channel.handle(message);
    if (indication == Q931Indication::RELEASE_COMPLETE)
        return handleRelease();
    if (!message.userInformation)
        return;
    const h225::H323_UU_PDU& pdu = message.userInformation->h323_uu_pdu;
    const auto* facility = std::get_if<h225::Facility_UUIE>(&pdu.h323_message_body);
    if (indication == Q931Indication::INFORMATION || indication == Q931Indication::FACILITY)
        processInfoMsg(pdu, m_channel.session().get());
    if (indication == Q931Indication::CONNECT)
        handleConnect(std::get<h225::Connect_UUIE>(pdu.h323_message_body));
    else if (indication == Q931Indication::FACILITY && facility)
        handleFacility(*facility);
}

void ServerConnection::handleConnect(const h225::Connect_UUIE& connect) {
    report([] { h323Control().CSChannelActive(); });
    if (connect.fastStart && !m_closed)
        H245CallControl::processFastStart(*connect.fastStart, m_parameters.tls);
}

void ServerConnection::handleFacility(const h225::Facility_UUIE& facility) {
    if (facility.fastStart &&
        H245CallControl::processFastStart(*facility.fastStart, m_parameters.tls) == FastStartResult::unsupportedCodec)
        m_channel.refuseMedia(H245CallControl::nullChannels());
}

// The server has ended the channel. The audio of a call does not need the server, so the user may finish the call
// first. Being off hook alone does not mean that there is a call: an agent's headset is off hook all day.
void ServerConnection::handleRelease() {
    report([] { h323Control().ReleaseCompleteOnCall(); });
    while (audioIsOffHook() && isCallUp() && !m_closed && taskDelay(HOOK_POLL_INTERVAL) == 0) {
    }
    report([this] { fail(DisconnectReason::released); });
}

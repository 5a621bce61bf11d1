#include "manager/autologin/autoLoginReceive.h"

#include <openssl/crypto.h>
#include <openssl/rand.h>

#include "bsp/dspg/src/rltkAdaptor.h"
#include "core/log/eventLog.h"
#include "core/log/rateLimitedLog.h"
#include "core/messages/sendToTask.h"
#include "core/net/ipMode.h"
#include "manager/autologin/autoLoginApp.h"
#include "manager/autologin/autoLoginComm.h"
#include "manager/certmgmt/store/deviceCertificate.h"
#include "manager/certmgmt/store/trustedCertificates.h"
#include "manager/config/link/linkMonitor.h"
#include "manager/config/link/lldp/lldpAgent.h"
#include "manager/data/setting.h"
#include "platform/network/tcpStream.h"

namespace {

constexpr int PRIORITY = 197;
constexpr int QUEUE_LENGTH = 60;
constexpr auto POLL_INTERVAL = 2s;  // for the link of the PC port; also the pause after a connection
constexpr auto HOOK_POLL_INTERVAL = 250ms;
constexpr auto LOGIN_TIMEOUT = 2s;
constexpr size_t RANDOM_LENGTH = 12;

// Contains only characters that need no escaping in XML. Returns an empty string if OpenSSL fails.
std::string randomString() {
    std::string text;
    for (uint8_t octet; text.size() < RANDOM_LENGTH;) {
        if (RAND_bytes(&octet, 1) != 1)
            return {};
        if (octet >= '!' && octet <= '~' && std::string_view("%&<>").find(octet) == text.npos)
            text += static_cast<char>(octet);
    }
    return text;
}

void resetSignOnTlvValue() {
    setSetting<eDATA_SSO_TLV_VALUE>(std::string(RANDOM_LENGTH, '0'));
}

bool computerIsPluggedIn() {
    int status = LINK_DOWN;
    CRltkAdaptor::instance()->switchGetLinkStatus(PC_PORT, status);
    return status == LINK_UP;
}

class SignOnService {
public:
    explicit SignOnService(int queue) : m_queue(queue) {}

    int run() {
        for (;;) {
            const Deadline nextPoll = poll();
            const int socket = m_connection ? m_connection->descriptor() : m_listener.get();
            if (!waitAnyReadable({msgQDescriptor(m_queue), socket}, nextPoll))
                return 0;
            handleEvent();
            if (m_listener && waitReadable(m_listener.get(), NO_WAIT) == 1)
                accept();
            if (m_connection)
                serve();
        }
    }

private:
    Deadline poll() {
        const bool pluggedIn = computerIsPluggedIn();
        if (!pluggedIn || m_usbLogin)
            close();
        if (std::exchange(m_pluggedIn, pluggedIn) && !pluggedIn)
            m_app.HandlePCLinkDown();
        if (m_connection && m_loginDeadline.passed())
            refuse("No LOGIN command received before timeout");
        if (pluggedIn && !m_usbLogin && !m_connection && !m_listener && m_listenPause.passed())
            listen();
        if (m_connection)
            m_app.RunCmds();
        const Deadline next = m_connection && m_app.hasQueuedCommand() ? HOOK_POLL_INTERVAL : POLL_INTERVAL;
        return m_connection ? earlier(next, m_loginDeadline) : next;
    }

    void handleEvent() {
        while (const auto message = TaskMessage::receive(m_queue, NO_WAIT)) {
            const std::optional<SignOnEvent> event = message->get(SIGN_ON_EVENT);
            if (event == SignOnEvent::usbLoginBegun || event == SignOnEvent::usbLoginEnded)
                m_usbLogin = event == SignOnEvent::usbLoginBegun;
            else if (event)
                m_app.UpdateCmdStatus(*event);
        }
    }

    void listen() {
        m_randomString = randomString();
        if (!m_randomString.empty())
            m_listener = listenTcp(SocketAddress::any(AF_INET, AutoLoginComm::PORT), 1);
        if (m_listener)
            setSetting<eDATA_SSO_TLV_VALUE>(m_randomString);
        else
            m_log.warn("SSO - Unable to create SSO listening socket.");
    }

    // If a peer fails the handshake, the phone continues to listen with the same random string.
    void accept() {
        m_connection = AutoLoginComm::accept(m_listener.get());
        if (!m_connection)
            return;
        m_listener = {};
        resetSignOnTlvValue();
        m_loginDeadline = LOGIN_TIMEOUT;
    }

    void serve() {
        while (const std::optional<std::string> line = m_connection->nextLine()) {
            if (const char* error = handle(compacted(*line)))
                return refuse(error);
            handleEvent();
        }
        if (m_connection->hasEnded())
            close();
    }

    // Returns nullptr, or a reason to close the connection.
    const char* handle(const std::string& line) {
        if (m_loginDeadline.passed())
            return "No LOGIN command received before timeout";
        if (line.empty())
            return nullptr;
        const std::optional<SignOnCommand> command = ParseMsg(line);
        if (!command)
            return "Bad syntax of XML message";
        if (command->type == SignOnCommand::Type::login && !admit(command->randomString))
            return "Random string not matching";
        if (command->type == SignOnCommand::Type::unknown)
            m_connection->send(responseLine(SignOnResponse::unknownCommand));
        else if (!isAdmitted())
            m_connection->send(responseLine(SignOnResponse::notLoggedIn));
        else
            m_app.verifyAndRun(*command);
        return nullptr;
    }

    bool admit(const std::string& random) {
        if (random.size() != m_randomString.size() ||
            CRYPTO_memcmp(random.data(), m_randomString.data(), random.size()) != 0)
            return false;
        if (!isAdmitted())
            m_app.beginSession();
        m_loginDeadline = Deadline::never();
        return true;
    }

    bool isAdmitted() const { return m_connection && m_loginDeadline.isNever(); }

    void respond(SignOnResponse response) {
        if (isAdmitted())
            m_connection->send(responseLine(response));
    }

    void refuse(const char* reason) {
        m_log.warn("SSO - %s. Closing the connection.", reason);
        close();
    }

    void close() {
        if (!m_connection && !m_listener)
            return;
        m_connection.reset();
        m_listener = {};
        resetSignOnTlvValue();
        m_listenPause = POLL_INTERVAL;
    }

    const int m_queue;
    AutoLoginApp m_app{[this](SignOnResponse response) { respond(response); }};
    Descriptor m_listener;
    std::unique_ptr<AutoLoginComm> m_connection;
    std::string m_randomString;  // sent by LLDP; a login by the computer must contain it
    // The computer must send the random string before this. Deadline::never() after it has done so.
    Deadline m_loginDeadline = NO_WAIT;
    Deadline m_listenPause = NO_WAIT;  // the phone does not listen before this
    bool m_pluggedIn = false;
    bool m_usbLogin = false;
    RateLimitedLog m_log;
};

// Returns nullptr if the service can start.
const char* reasonNotToStart() {
    if (stackConfiguredTo == IP_MODE_IPV6)
        return "IPv6-only stack";
    if (setting<eDATA_NVVPNMODE>() == 1)
        return "VPN enabled";
    if (!cmt_get_mycert())
        return "Couldn't find a certificate for SSO";
    return cmt_get_trustcerts_list(TrustList::authorities).empty() ? "Didn't find any trusted certificate" : nullptr;
}

}  // namespace

void AutoLoginReceive::Init() {
    if (setting<eDATA_SSO_ENABLED>() == 0 || getTaskMsgQId(TASK_SSO) != 0)
        return;
    if (const char* reason = reasonNotToStart())
        return logWarning("SSO cannot start: %s.", reason);
    const int queue = msgQCreate(QUEUE_LENGTH);
    if (taskSpawn("tAutoLoginReceive", PRIORITY, 0, 0, [queue] { return SignOnService(queue).run(); }) == -1)
        return logCritical("SSO - Failed to launch task.");
    setTaskMsgQId(TASK_SSO, queue);
    lldpSendsToPcPort = true;
    logInfo("SSO successfully started.");
}

void bindSignOnDelegates() {
    resetSignOnValue.bind(resetSignOnTlvValue);
    onComputerGone.bind([] { sendToTask(TASK_SSO, SIGN_ON_EVENT, SignOnEvent::computerGone); });
}

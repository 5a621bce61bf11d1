// Runs a registration in simulated time. The parts of the phone that it uses only record their calls.
#pragma once

#include <gmock/gmock.h>

#include <deque>

#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "manager/data/dataMgr.h"
#include "manager/data/serverList.h"
#include "manager/data/setting.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/login/userChange.h"
#include "manager/ras/nsdMessage.h"
#include "manager/ras/registration/pauses.h"
#include "manager/ras/registration/rasEndpoint.h"
#include "manager/ras/transport/transportAddress.h"
#include "platform/files/phonePath.h"
#include "platform/h323/identifiers.h"
#include "tests/support/temporaryRoot.h"

struct SentMessage {
    std::string server;  // or "TLS"
    std::vector<uint8_t> octets;

    // Decodes the octets again, so a test sees what a server would receive. A message of another
    // kind gives nullopt, while octets that cannot be parsed also fail the test.
    template <class Kind>
    std::optional<Kind> as() const {
        h225::RasMessage message;
        EXPECT_EQ(ras_parse_message(octets, message), stackSuccess);
        const Kind* content = std::get_if<Kind>(&message);
        return content ? std::optional(*content) : std::nullopt;
    }
};

// Plays both the datagram port and the signalling link, so that `sent` holds the messages of both
// in the order in which the phone sent them.
struct RecordingNetwork : RasPort, SignallingLink {
    std::deque<SentMessage> sent;
    std::vector<uint16_t> takenPorts;
    uint16_t rasPort = 0;
    bool connected = false, hasWay = true;
    int connects = 0;
    std::vector<std::string> events;
    LinkKeepAlive tcpKeepAlive;

    // Fails for a port listed as taken. Otherwise the port is stored, and the assignment itself is
    // the result, so port 0 counts as a failure too.
    bool open(uint16_t port) override { return !std::ranges::count(takenPorts, port) && (rasPort = port); }
    // Records the message even when hasWay is false, so a test can count attempts that did not get
    // through. sendRas differs: without a connection it records nothing.
    bool send(std::span<const uint8_t> message, const CDSIPAddress& server, uint16_t) override {
        sent.push_back({plainText(server), {message.begin(), message.end()}});
        return hasWay;
    }
    bool sendRas(std::span<const uint8_t> message) override {
        if (connected)
            sent.push_back({"TLS", {message.begin(), message.end()}});
        return connected;
    }
    void SetTOS() override { events.push_back("mark"); }
    uint16_t pickLocalPort() override { return 5000; }
    // The link is up at once. Tests that need a slow or failed one change `connected` themselves.
    void connect() override { connected = true, ++connects; }
    void listen() override {}
    bool hasConnection() override { return connected; }
    void adoptSecondConnection(Takeover how) override {
        events.push_back(how == Takeover::WITH_SETUP ? "adopt with Setup" : "adopt");
    }
    void dropSecondConnection() override { events.push_back("drop"); }
    void reset() override { close(); }
    void release() override { close(); }
    void close() override { connected = false; }
    void useSession(std::shared_ptr<ICryptoSession>) override {}
    void applyKeepAlive(const LinkKeepAlive& keepAlive) override { tcpKeepAlive = keepAlive; }
    void endMedia() override { events.push_back("end of media"); }
};

// Keeps the latest status text and whether the login form is shown. `typing` is set by the test,
// to play a user who is filling the form in.
struct RecordingDialogue : LoginDialogue {
    std::string status;
    bool login = false, typing = false;
    int loginTimesOver = 0;

    static std::string reason(RasFailure failure) { return "reason " + std::to_string(failure); }
    // Cuts each character to one byte, which is enough for the English texts compared here.
    static std::string narrow(const std::u16string& text) { return {text.begin(), text.end()}; }

    void showLogin() override { login = true; }
    void removeLogin() override { login = false; }
    void showReason(RasFailure failure) override { status = reason(failure); }
    void showText(TextId text) override { status = narrow(englishText(text)); }
    void showLines(const std::u16string& first, const std::u16string& second) override {
        // Both lines go into one string with a bar between them, so one comparison covers them.
        status = narrow(first + u"|" + second);
    }
    void showProgress(const std::u16string& text, Reset) override { status = narrow(text); }
    void removeStatus() override { status.clear(); }
    bool isLoginShown() override { return login; }
    bool isBeingFilledIn() override { return typing; }
    void useLanguage(const std::string&) override {}
    void useSystemLanguage() override {}
    void onRejected() override {}
    void onConfirmed() override {}
    void onUserLeaves() override {}
    void onLoggedOff() override {}
    void onAwaitingLogin() override {}
    void onLoginTimeout() override { loginTimesOver++; }
};

// The test sets the state of the phone here, and the registration code reads it or ends it, as
// with forceOnHook and endWaitingCalls.
struct RecordingPhone : PhoneApplications {
    bool inCall = false, callWaits = false, hasMedia = false, hearsSpeech = true, restarted = false;
    std::vector<bool> logins;  // whether each kept the call appearances
    ButtonTable buttons;

    bool isCallActive() override { return inCall; }
    bool isRtpSessionActive() override { return inCall; }
    // Media counts here only outside a call, so setting both flags gives false until the call
    // ends.
    bool hasMediaWithoutCall() override { return hasMedia && !inCall; }
    bool checkForNewAudio() override { return hearsSpeech; }
    void forceOnHook() override { inCall = false; }
    void resetCallAppearances() override {}
    void endWaitingCalls() override { callWaits = false; }
    void lookUpServers() override {}
    void onDiscovery() override {}
    void onSearchShown() override {}
    void onConfirmedBy(Server) override {}
    bool announceLogin(bool keepAppearances) override { return logins.push_back(keepAppearances), true; }
    void awaitLoginHandled() override {}
    void onRegistered() override {}
    void onChannelActive(bool) override {}
    void onChannelLost() override {}
    void onUnregistering() override {}
    void onUnregisteredByServer() override {}
    void onLoggingOff() override {}
    void onLoggedOff() override {}
    void onExtensionRemoved() override {}
    bool takeButtonRequest() override { return false; }
    void setButtonTypes(const ButtonTable& table) override { buttons = table; }
    void setButtonLabels(const ButtonTable&) override {}
    void restart(const std::string&) override { restarted = true; }
};

// Nothing here waits in real time. The scheduler reads `now`, and the bench moves it from one due
// step to the next. A test usually starts the phone, calls next() to run until a certain message
// is sent, and replies with answer(), which uses the number and server of that message.
class RegistrationBench : public testing::Test {
protected:
    using Duration = Scheduler::Clock::duration;
    static constexpr Duration DISCOVERY_TIMEOUT = std::chrono::seconds(15);  // the request is sent three times
    static inline const std::string A = "10.0.0.1", B = "10.0.0.2", C = "10.0.0.3";

    // The reset comes before the settings, which it would otherwise discard, and after the root is
    // set. 0x0A000064 is the phone's own address, 10.0.0.100.
    RegistrationBench() {
        setPhoneRoot(root.path());
        std::filesystem::create_directories(root.path() / "VelorDir/customerdata");
        CDataMgr::getInstance()->reset(CDataMgr::RESET_EVERYTHING);
        setSetting<eDATA_IPADD>(0x0A000064);
        setServers(setting<eDATA_MCIPADD>(), {A, B, C});
        setTaskMsgQId(TASK_PTUNNEL, msgQCreate(100));
    }
    ~RegistrationBench() override { msgQDelete(getTaskMsgQId(TASK_PTUNNEL)); }

    static void setServers(CServerList& list, const std::vector<std::string>& servers) {
        list.clear();
        for (const std::string& server : servers)
            list.setFromString(server);
    }
    static CDSIPAddress address(const std::string& text) {
        CDSIPAddress parsed;
        EXPECT_TRUE(parsed.setIPAddress(text));
        return parsed;
    }
    static h225::TransportAddress transport(const std::string& text, uint16_t port = 1719) {
        return transportAddress(address(text), port);
    }
    static h225::NonStandardParameter nsdOf(const nsd::NonStandardDataMessage& message) {
        return NsdMessage::forNonStandardParameter(message).value();
    }

    // --- Time ---
    static int64_t wholeSeconds(Duration time) { return std::chrono::floor<std::chrono::seconds>(time).count(); }
    // Returns the value of `waited` if the phone pauses this long before its next attempt to register.
    static int64_t attemptAfter(Duration pause) { return wholeSeconds(pause + pauses::RETRY_INTERVAL); }
    // The condition is never met, so this runs the full time.
    void pass(Duration time) {
        runUntil(now + time, [] { return false; });
    }
    template <class Done>
    void runUntil(Scheduler::Clock::time_point end, Done done) {
        // Work comes before the check, so the condition sees the effects of what is due now. Time
        // then jumps to the next due step, or to the end if none is earlier. Steps due exactly at
        // the end still run, since the loop works once more before it returns.
        for (work(); !done(); work()) {
            if (now == end)
                return;
            now = std::min(end, scheduler.nextDue().value_or(end));
        }
    }

    // Does the work of "tReceive" and "tPTunnel".
    void work() {
        // The steps come first, because a user change they post is then followed in the same pass,
        // before time moves on.
        scheduler.runDueSteps();
        while (const auto message = TaskMessage::receive(getTaskMsgQId(TASK_PTUNNEL), NO_WAIT))
            if (const auto change = message->get(CHANGE_USER))
                follow(*change);
    }
    void follow(const UserChange& change) {
        const std::optional<NextUser> next = prepareNextUser(change);
        if (!next)
            return;
        // A registered phone logs off before the next user logs in. A change without a new user
        // logs off in any case. If the next user has to be asked for, it stops there and the test
        // plays the login.
        if (ras->isRegistered() || !change.newUser) {
            ras->unregistration.beginLogOff();
            ras->unregistration.finishLogOff(next->promptForLogin);
        }
        if (!next->promptForLogin)
            ras->login.logIn(*next);
    }

    // Returns the next message of this kind within an hour, and skips others before it. Sets `last` and `waited`.
    template <class Kind>
    Kind next() {
        const auto start = now;
        // Messages already sent count as well, so `waited` can be 0. Those of other kinds are
        // thrown away for good: a test that needs them must ask for them in the order of sending.
        runUntil(now + std::chrono::hours(1), [&] {
            while (!network.sent.empty() && !network.sent.front().as<Kind>())
                network.sent.pop_front();
            return !network.sent.empty();
        });
        if (network.sent.empty())
            throw std::runtime_error("the phone does not send it");
        last = network.sent.front();
        network.sent.pop_front();
        waited = wholeSeconds(now - start);
        lastNumber = last.as<Kind>()->requestSeqNum;
        return *last.as<Kind>();
    }
    // The left side of the comma runs first and sets `last`, so this is the server just asked.
    std::string nextDiscovery() { return next<h225::GatekeeperRequest>(), last.server; }

    // --- The server: responds to the last message ---
    void deliver(const h225::RasMessage& message, const std::string& sender, uint16_t port = RASGkInfo::rasPort()) {
        std::vector<uint8_t> octets;
        // The message is encoded, so the phone's own decoder takes part. The sender "TLS" stands
        // for the signalling link; any other is the address of a datagram.
        ASSERT_EQ(asn1_encode_pdu(message, octets), stackSuccess);
        if (sender == "TLS")
            ras->processIncomingMsg(octets, RasEndpoint::Origin::TLS);
        else
            ras->onDatagram(address(sender), port, octets);
    }
    // Copies the request's number, without which the phone could not match the reply. The protocol
    // identifier is filled in only for messages that have one. Another next() in between changes
    // which request is answered.
    template <class Answer>
    void answer(Answer message) {
        message.requestSeqNum = lastNumber;
        if constexpr (requires { message.protocolIdentifier; })
            message.protocolIdentifier = identifiers::h225Version5;
        deliver(message, last.server);
    }

    // The confirmation names the server that was asked as its RAS address. With `tts` set it
    // offers a second feature, which the phone sees before it registers.
    h225::GatekeeperConfirm gcf() const {
        h225::GatekeeperConfirm confirm{.rasAddress = transport(last.server)};
        confirm.featureSet.emplace().supportedFeatures = {{.id = identifiers::misFeature, .parameters = {{{6U}}}}};
        if (tts)
            confirm.featureSet->supportedFeatures->push_back(
                {.id = identifiers::ttsFeature, .parameters = {{{2U, uint16_t{20}}, {3U, uint32_t{1}}}}});
        return confirm;
    }
    // `accepted` and `alternates` can be changed by a test before the call. The signalling address
    // is that of A, whichever server answers. The gatekeeper identifier begins with a zero
    // character, so code that treats it as a C string would lose it. The registration lasts 400
    // seconds with `tts` and 60 without.
    h225::RegistrationConfirm rcf() const {
        return {.nonStandardData = nsdOf(accepted),
                .callSignalAddress = {transport(A, 1720)},
                .gatekeeperIdentifier = std::u16string{0, 1},
                .endpointIdentifier = u"phone",
                .alternateGatekeeper = alternates,
                .timeToLive = tts ? 400 : 60};
    }

    // --- The user ---
    void start() {
        // Replacing the endpoint acts like a restart of the phone: the old one is destroyed with
        // its state, while settings and simulated time remain. Messages of the old one are dropped
        // so that next() cannot return them.
        network.sent.clear();
        ras.emplace(RasDependencies{network, network, dialogue, phone}, scheduler);
        ras->login.start();
    }
    void logIn() {
        // The user is stored before the start, as for a phone that was logged in when it was
        // switched off.
        setSetting<eDATA_NVPHONEXT>("201");
        setSetting<eDATA_NVPHONEPSWD>("1234");
        start();
    }
    // The last message must be the discovery request. Afterwards `last` is the registration
    // request, so the next answer belongs to that.
    void confirmDiscovery() {
        answer(gcf());
        next<h225::RegistrationRequest>();
    }
    // With `tts` the server opens the connection to the phone, otherwise the phone's own attempt
    // succeeds. The link has to count as connected before the endpoint is told, since it may send
    // at once.
    void openChannel() {
        network.connected = true;
        if (tts)
            ras->connections.onFirstConnection(address(last.server));
        else
            ras->connections.onConnected();
        ras->channel.CSChannelActive();
    }
    // Logs in on a running phone, past the settings. An empty extension means nobody.
    void logIn(const std::string& extension) {
        ras->login.logIn({extension.empty() ? PhoneUser::nobody : PhoneUser::owner, {extension, "1234"}});
    }
    void beRegistered() {
        logIn();
        nextDiscovery();
        confirmDiscovery();
        answer(rcf());
        openChannel();
    }
    void loseChannel() {
        // The link goes down first, so that whatever the phone sends in response cannot be
        // recorded as sent over it. hangUp() clears its flag first for the same reason: the
        // endpoint may ask whether a call is active.
        network.connected = false;
        ras->channel.CSChannelFailed();
    }
    void hangUp() {
        phone.inCall = false;
        ras->channel.EndCall();
    }

    // The order of these members matters. The endpoint is declared after the scheduler and the
    // recorders to which it refers, so it is destroyed before them. The directory comes first and
    // outlasts them all.
    const TemporaryRoot root;
    Scheduler::Clock::time_point now{std::chrono::hours(1)};
    // The second callback has nothing to do, because runUntil asks for the next due step itself.
    Scheduler scheduler{[this] { return now; }, [] {}};
    RecordingNetwork network;
    RecordingDialogue dialogue;
    RecordingPhone phone;
    std::optional<RasEndpoint> ras;

    // Selects the second way of registering in gcf(), rcf() and openChannel() together, so it has
    // to be set before the phone starts.
    bool tts = false;
    nsd::LoginAccepted accepted{.terminalService = 2, .signalingChannelRecoveryAlgorithmVersion = 1};
    std::optional<std::vector<h225::AlternateGK>> alternates;
    SentMessage last;
    uint16_t lastNumber = 0;
    int64_t waited = 0;  // in seconds, rounded down
};

// A server, a network and the users of a phone act at random for a while. Then all faults end, and the phone must be in
// service, with the last user who has logged in and not logged off. STORIES and SEED select other stories than the
// default ones.
#include <random>

#include "core/product/modelType.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/registration/rasDelegates.h"
#include "tests/manager/ras/registrationBench.h"

using namespace h225;

namespace {

int fromEnvironment(const char* name, int otherwise) {
    const char* text = getenv(name);
    return text ? atoi(text) : otherwise;
}

class Stories : public RegistrationBench {
protected:
    ~Stories() override {
        usbHostPortFlag = false;
        usbLoginProfile.bind(nullptr);
    }

    // --- Random choices ---
    int below(int limit) { return static_cast<int>(chance() % limit); }
    template <class Value>
    Value oneOf(std::initializer_list<Value> values) {
        return values.begin()[below(values.size())];
    }
    void notify(const std::string& what) {
        story += "    " + std::to_string(std::chrono::duration_cast<std::chrono::seconds>(now - begun).count()) + "s " +
                 what + "\n";
    }

    // --- The server ---
    bool hearNext() {
        if (network.sent.empty())
            return false;
        last = network.sent.front();
        network.sent.pop_front();
        if (ras_parse_message(last.octets, asked) != stackSuccess || (last.server == "TLS" && !network.connected))
            return hearNext();
        lastNumber = std::visit(
            [](const auto& message) -> uint16_t {
                if constexpr (requires { message.requestSeqNum; })
                    return message.requestSeqNum;
                else
                    return 0;
            },
            asked);
        return true;
    }

    void confirm() {
        notify("the server confirms message " + std::to_string(asked.index()) + " of \"" + ras->client.extension +
               "\"");
        if (std::holds_alternative<GatekeeperRequest>(asked)) {
            GatekeeperConfirm confirmed = gcf();
            if (tls)
                confirmed.authenticationMode = h235::AuthenticationMechanism::tls;
            answer(confirmed);
        } else if (std::holds_alternative<RegistrationRequest>(asked)) {
            answer(rcf());
            if (ras->isRegistered())
                refusedSince.reset();
        } else if (std::holds_alternative<UnregistrationRequest>(asked)) {
            answer(UnregistrationConfirm{});
        } else if (std::holds_alternative<AdmissionRequest>(asked)) {
            openServersConnection();
        }
    }

    // A rejection that lasts less than five minutes must not affect a user who has already logged in successfully.
    void refuse() {
        refusedSince = refusedSince.value_or(now);
        isRefused |= currentCredentials() != previousCredentials() || now - *refusedSince >= 5min;
        notify("the server refuses message " + std::to_string(asked.index()));
        if (std::holds_alternative<GatekeeperRequest>(asked)) {
            answer(
                GatekeeperReject{.rejectReason = static_cast<GatekeeperRejectReason>(oneOf({1, 2, 3, 4, 5, 6, 7, 9}))});
        } else if (std::holds_alternative<RegistrationRequest>(asked)) {
            RegistrationReject reject{.rejectReason = static_cast<RegistrationRejectReason>(1 + below(13))};
            if (below(2) == 0)
                reject.nonStandardData = nsdOf(nsd::LoginDenied{static_cast<nsd::LoginDeniedReason>(1 + below(11))});
            answer(reject);
        } else if (std::holds_alternative<AdmissionRequest>(asked)) {
            answer(AdmissionReject{.rejectReason = static_cast<AdmissionRejectReason>(1 + below(8))});
        }
    }

    void refuseFor(std::chrono::seconds time) {
        for (const auto end = now + time; now < end; pass(1s))
            while (hearNext())
                refuse();
    }

    void openServersConnection() {
        const CDSIPAddress peer = address(last.server == "TLS" ? A : last.server);
        if (network.connected || !ras->isRegistered() || !ras->connections.admitsConnectionFrom(peer))
            return;
        network.connected = true;
        ras->connections.onFirstConnection(peer);
        ras->channel.CSChannelActive();
    }

    void unregister() {
        if (!ras->isRegistered())
            return;
        UnregistrationRequest request{.requestSeqNum = 77, .reason = static_cast<UnregRequestReason>(1 + below(5))};
        if (below(3) != 0)
            request.endpointIdentifier = ras->client.endpointId;
        if (const uint16_t code = oneOf({0, 2006, 2009, 2012, 2015, 2016, 2017, 2018, 2029}))
            request.nonStandardData = nsdOf(nsd::LogoutRequest{.reason = code, .text = "why"});
        isRefused = true;
        notify("the server unregisters the phone");
        deliver(request, ras->server.tls ? "TLS" : plainText(ras->server.address));
    }

    // --- The network ---
    bool isBeingConnected() const { return network.connects != seenConnects; }
    void finishConnecting(bool works) {
        if (!isBeingConnected())
            return;
        seenConnects = network.connects;
        if (!network.connected)
            return;
        network.connected = works;
        if (!works)
            notify("no connection");
        if (works)
            ras->connections.onConnected();
        else
            ras->connections.onConnectFailed();
        if (works && ras->isRegistered())
            ras->channel.CSChannelActive();
    }

    void breakConnection() {
        if (!network.connected || isBeingConnected())
            return;
        notify("the connection breaks");
        network.connected = false;
        std::erase_if(network.sent, [](const SentMessage& sent) { return sent.server == "TLS"; });
        switch (below(3)) {
            case 0:
                return ras->channel.CSChannelFailed();
            case 1:
                return ras->channel.CSChannelClosedByServer();
            case 2:
                return ras->failover.certFailed(CertificateFault::OTHER);
        }
    }

    // --- The users ---
    void come(UserChangeReason by, const std::string& extension) {
        const auto next = nextUserAfter(phoneUser(), by);
        if (!next || phone.inCall)
            return;
        notify(extension + " comes by " + std::to_string(static_cast<int>(by)));
        isRefused = false;
        refusedSince.reset();
        if (ownerWaits(*next)) {
            if (!ownerWaits(phoneUser()))
                owner = currentCredentials().extension;
            borrower = extension;
        } else {
            owner = extension;
            borrower.clear();
        }
        dialogue.login = dialogue.typing = false;
        changeUser({by, Credentials{extension, "1234"}});
        work();
    }

    void leave(UserChangeReason by) {
        if (!nextUserAfter(phoneUser(), by) || phone.inCall)
            return;
        notify("the user leaves by " + std::to_string(static_cast<int>(by)));
        (borrower.empty() || by == UserChangeReason::signOff ? owner : borrower).clear();
        if (by == UserChangeReason::signOff)
            borrower.clear();
        changeUser({by});
        work();
    }

    void useDrive() {
        if (phone.inCall || !usbHostPortFlag)
            return;
        if (!driveIsThere && nextUserAfter(phoneUser(), UserChangeReason::drive)) {
            driveIsThere = true;
            come(UserChangeReason::drive, "205");
        } else if (driveIsThere) {
            driveIsThere = false;
            leave(UserChangeReason::driveGone);
        }
    }

    void useCall() {
        if (phone.inCall)
            hangUp();
        else
            phone.inCall = ras->isRegistered() && network.connected;
    }

    // --- The phone ---
    void cutPower() {
        notify("the power is cut");
        phone = {};
        dialogue = {};
        network.connected = false;
        seenConnects = network.connects;
        for (const DATA_TAG tag : {eDATA_SERVICESTAT, eDATA_PREVREGSTAT})
            CDataMgr::getInstance()->reset(tag);
        const bool driveWasThere = driveIsThere;
        if (usbHostPortFlag && below(4) == 0)
            driveIsThere = !driveIsThere;
        if (driveIsThere && phoneUser() == PhoneUser::visitor)
            owner.clear();
        if (driveIsThere)
            borrower = "205";
        else if (driveWasThere && borrower == "205")
            borrower.clear();
        start();
    }

    // Does what the screens, the applications and the platform would do.
    void live() {
        if (phone.restarted)
            cutPower();
        if (!phone.logins.empty()) {
            phone.logins.clear();
            storePreviousCredentials(currentCredentials());
        }
        if (std::exchange(dialogue.loginTimesOver, 0) == 0)
            return;
        notify("nobody has logged in");
        dialogue.typing = false;
        if (ownerWaits(phoneUser()))
            return leave(UserChangeReason::refusal);
        changeUser({UserChangeReason::loginForm, Credentials{}});
        work();
    }

    void disturb() {
        switch (below(24)) {
            case 0:
            case 1:
            case 2:
            case 3:
                return pass(std::chrono::seconds(oneOf({0, 1, 3, 6, 12, 31, 61, 100, 400})));
            case 4:
            case 5:
                return void(hearNext());  // and the server does not respond
            case 6:
            case 7:
            case 8:
            case 9:
            case 10:
                return hearNext() ? confirm() : void();
            case 11:
                return hearNext() ? refuse() : void();
            case 12:
                return refuseFor(std::chrono::seconds(oneOf({1, 40, 200})));
            case 13:
                return below(2) ? unregister() : openServersConnection();
            case 14:
            case 15:
                return finishConnecting(below(3) != 0);
            case 16:
                return breakConnection();
            case 17:
                return useCall();
            case 18:
                return dialogue.login ? come(oneOf({UserChangeReason::loginForm, UserChangeReason::visitorForm}),
                                             oneOf({"201", "202"}))
                                      : void(dialogue.typing = false);
            case 19:
                return ras->isRegistered() ? come(UserChangeReason::guestForm, "203")
                                           : void(dialogue.typing = dialogue.login);
            case 20:
                return below(4) ? void() : come(UserChangeReason::signOn, "206");
            case 21:
                return below(2) ? leave(oneOf({UserChangeReason::logOff, UserChangeReason::timeOver,
                                               UserChangeReason::signOff}))
                                : useDrive();
            case 22:
                return below(3) ? void() : cutPower();
            case 23:
                return below(3) ? void() : ras->failover.onNewAddress(below(2));
        }
    }

    void begin(int seed) {
        chance.seed(seed);
        story.clear();
        begun = now;
        scheduler.cancelAll();
        CDataMgr::getInstance()->reset(CDataMgr::RESET_EVERYTHING);
        setSetting<eDATA_IPADD>(0x0A000064);
        setServers(setting<eDATA_MCIPADD>(), {A, B, C});
        setServers(setting<eDATA_VUMCIPADD>(), {A, B});
        setSetting<eDATA_GUESTLOGINSTAT>(1);
        setSetting<eDATA_UNNAMEDSTAT>(below(2));
        tts = below(2);
        tls = below(3) == 0;
        setSetting<eDATA_H323SIGPROTOCOL>(tls ? below(3) : 0);
        usbHostPortFlag = below(2);
        driveIsThere = isRefused = false;
        refusedSince.reset();
        usbLoginProfile.bind([] {
            return driveIsThere ? std::optional(UsbLoginProfile{"205", "1234"}) : std::nullopt;
        });
        phone = {};
        dialogue = {};
        network.connected = false;
        seenConnects = network.connects;
        last.server = A;
        owner = "201";
        borrower.clear();
        storePreviousCredentials({owner, "1234"});
        logIn();
    }

    bool isInService() const { return ras->isRegistered() && network.connected; }
    bool isAsking() const {
        return setting<eDATA_UNNAMEDSTAT>() == 0 && phoneUser() == PhoneUser::nobody && !ras->isRegistered() &&
               (dialogue.login || dialogue.status.starts_with("reason"));
    }

    // Returns the seconds until the phone is in service, or has a good reason to prompt for a login.
    int64_t recover() {
        dialogue.typing = false;
        if (phone.inCall)
            hangUp();
        const auto well = now;
        while (!isInService() && !isAsking() && now < well + 3h)
            serveFor(1s);
        return std::chrono::duration_cast<std::chrono::seconds>(now - well).count();
    }
    void serveFor(std::chrono::seconds time) {
        for (; time > 0s; time -= 1s) {
            while (hearNext()) {
                confirm();
                finishConnecting(true);
            }
            finishConnecting(true);
            if (tts)
                openServersConnection();
            live();
            pass(1s);
        }
    }

    bool isRightUser() const {
        const std::string user = currentCredentials().extension;
        const bool isMeant = user == (borrower.empty() ? owner : borrower);
        return (isMeant || (isRefused && (user == owner || user.empty()))) &&
               (!isInService() || user == ras->client.extension) &&
               (phoneUser() != PhoneUser::driveUser || driveIsThere);
    }

    std::mt19937 chance;
    std::string story;
    Scheduler::Clock::time_point begun;
    h225::RasMessage asked;
    int seenConnects = 0;
    bool tls = false;
    std::optional<Scheduler::Clock::time_point> refusedSince;
    bool isRefused = false;  // since the last login, so that the user may have been logged off
    std::string owner, borrower;
    static inline bool driveIsThere = false;
};

TEST_F(Stories, EndWellWithTheRightUser) {
    const int first = fromEnvironment("SEED", 1), count = fromEnvironment("STORIES", 60);
    constexpr int STEPS = 60, SLOWEST = 1500;
    for (int seed = first; seed < first + count && !HasFailure(); ++seed) {
        begin(seed);
        for (int step = 0; step < STEPS; ++step) {
            disturb();
            live();
        }
        notify("all is well");
        const int64_t took = recover();
        const bool wasInService = isInService();
        serveFor(30min);
        EXPECT_TRUE(took < SLOWEST && (isInService() || !wasInService) && isRightUser())
            << "seed " << seed << ": after " << took << " s \"" << ras->client.extension << "\" is there, expected \""
            << borrower << "\" with \"" << owner << "\"; state " << ras->state << ", connected " << network.connected
            << ", screen \"" << dialogue.status << "\", login " << dialogue.login << "\n"
            << story;
    }
}

}  // namespace

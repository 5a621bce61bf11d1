#include "manager/ras/failover/storedLists.h"
#include "manager/ras/login/storedCredentials.h"
#include "tests/manager/ras/registrationBench.h"

using namespace h225;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class FailoverTest : public RegistrationBench {
protected:
    // Returns the seconds until a discovery is sent to this server.
    int64_t timeUntilAsked(const std::string& server) {
        const auto start = now;
        while (nextDiscovery() != server && now - start < 1h) {
        }
        return wholeSeconds(now - start);
    }
    void logInAtSecondServer() {
        logIn();
        timeUntilAsked(B);
    }
};

TEST_F(FailoverTest, EachRejectedDiscoveryLeadsToTheServerThatIsNext) {
    setSetting<eDATA_UNNAMEDSTAT>(0);
    using enum GatekeeperRejectReason;
    const std::pair<GatekeeperRejectReason, std::vector<std::string>> cases[] = {
        {resourceUnavailable, {B, C, A}}, {invalidRevision, {B, C, A}},   {undefinedReason, {B, C, A}},
        {securityDenial, {B, C, A}},      {genericDataReason, {B, C, A}}, {noVoip, {A, A, B, B}},
        {terminalExcluded, {B, C}},
    };
    for (const auto& [reason, servers] : cases) {
        SCOPED_TRACE(static_cast<int>(reason));
        logIn();
        nextDiscovery();
        for (const std::string& server : servers) {
            answer(GatekeeperReject{.rejectReason = reason});
            EXPECT_EQ(nextDiscovery(), server);
        }
    }
    answer(GatekeeperReject{.rejectReason = terminalExcluded});
    EXPECT_EQ(dialogue.status, dialogue.reason(RAS_TERMINAL_EXCLUDED));
    EXPECT_EQ(setting<eDATA_NVPHONEXT>(), "");
    EXPECT_EQ(scheduler.nextDue(), std::nullopt);
}

TEST_F(FailoverTest, AsksItsServerAgainThatHasNotKnownTheUserForAMomentWhateverTheOthersDo) {
    for (const bool othersAnswer : {true, false}) {
        logIn();
        nextDiscovery();
        answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::terminalExcluded});
        for (const auto refused = now; nextDiscovery() != A;) {
            ASSERT_LT(now, refused + 2min);
            if (othersAnswer)
                answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::resourceUnavailable});
        }
    }
}

TEST_F(FailoverTest, TellsWhoeverHasMistypedHisExtensionAlsoWhenOnlyOneServerIsThere) {
    for (const bool hasWorked : {false, true}) {
        storePreviousCredentials({hasWorked ? "201" : "", "1234"});
        logIn();
        for (const auto begin = now; now < begin + 3min; pass(1s)) {
            while (!network.sent.empty())
                if (nextDiscovery() == B)
                    answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::terminalExcluded});
            ASSERT_TRUE(now > begin + 70s || setting<eDATA_NVPHONEXT>() == "201") << "his own may just be starting";
        }
        EXPECT_EQ(setting<eDATA_NVPHONEXT>(), hasWorked ? "201" : "");
        EXPECT_EQ(dialogue.status == dialogue.reason(RAS_TERMINAL_EXCLUDED), !hasWorked);
    }
}

TEST_F(FailoverTest, WaitsForANewUsersExtensionAlsoWhenItsServerGoesAndAnotherHadRefusedHim) {
    logIn();
    nextDiscovery();
    answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::terminalExcluded});
    nextDiscovery();
    confirmDiscovery();
    answer(RegistrationReject{.nonStandardData = nsdOf(nsd::LoginDenied{nsd::LoginDeniedReason::userLoggedIn})});
    pass(3min);
    EXPECT_EQ(setting<eDATA_NVPHONEXT>(), "201");
}

TEST_F(FailoverTest, EachRejectedRegistrationHasItsScreenAndItsSequel) {
    setSetting<eDATA_UNNAMEDSTAT>(0);
    using enum RegistrationRejectReason;
    using Denied = nsd::LoginDeniedReason;
    using namespace pauses;
    constexpr auto NEW_DISCOVERY = NEW_DISCOVERY_SHOWN - RETRY_INTERVAL;  // sent without that pause
    const std::string D = "10.0.0.4", NONE;
    const struct {
        RegistrationRejectReason reason;
        std::optional<Denied> denied;
        int screen;
        Duration pause;
        std::string next;
    } cases[] = {
        {discoveryRequired, {}, 24, NEW_DISCOVERY, B},
        {fullRegistrationRequired, {}, 24, NEW_DISCOVERY, B},
        {invalidRevision, {}, 15, REFUSAL_SHOWN, C},
        {invalidCallSignalAddress, {}, 29, REFUSAL_SHOWN, C},
        {invalidRASAddress, {}, 19, REFUSAL_SHOWN, C},
        {duplicateAlias, {}, 1, WHILE_EXTENSION_IS_IN_USE, A},
        {invalidTerminalType, {}, 28, REFUSAL_SHOWN, C},
        {undefinedReason, {}, 9, REFUSAL_SHOWN, C},
        {transportNotSupported, {}, 4, REFUSAL_SHOWN, C},
        {transportQOSNotSupported, {}, 4, REFUSAL_SHOWN, C},
        {resourceUnavailable, {}, 13, REFUSAL_SHOWN, A},
        {invalidAlias, {}, 26, REFUSAL_SHOWN, B},
        {securityDenial, {}, 31, 0s, NONE},
        {RegistrationRejectReason{14}, {}, 23, REFUSAL_SHOWN, A},
        {undefinedReason, Denied::internalFailure, 14, REFUSAL_SHOWN, A},
        {undefinedReason, Denied::userLoggedIn, 1, WHILE_EXTENSION_IS_IN_USE, A},
        {undefinedReason, Denied::userOnCall, 1, WHILE_EXTENSION_IS_IN_USE, A},
        {undefinedReason, Denied::invalidSetType, 3, REFUSAL_SHOWN, C},
        {undefinedReason, Denied::ipProductSpecificLimitReached, 27, REFUSAL_SHOWN, C},
        {undefinedReason, Denied::ipEndpointLimitReached, 20, REFUSAL_SHOWN, C},
        {undefinedReason, Denied::notValidProductId, 21, REFUSAL_SHOWN, C},
        {undefinedReason, Denied::incompatibleEmergencyOption, 22, REFUSAL_SHOWN, C},
        {invalidAlias, Denied::diagnosticReason, 26, REFUSAL_SHOWN, B},
        {invalidAlias, Denied::undefinedReason, 23, REFUSAL_SHOWN, A},
    };
    setServers(setting<eDATA_MCIPADD>(), {A, B, C, D});
    for (const auto& rejected : cases) {
        SCOPED_TRACE(&rejected - cases);
        logInAtSecondServer();
        confirmDiscovery();
        RegistrationReject reject{.rejectReason = rejected.reason};
        if (rejected.denied)
            reject.nonStandardData = nsdOf(nsd::LoginDenied{*rejected.denied});
        answer(reject);
        EXPECT_EQ(dialogue.status, "reason " + std::to_string(rejected.screen));
        if (rejected.next == NONE) {
            EXPECT_EQ(scheduler.nextDue(), std::nullopt);
            continue;
        }
        EXPECT_EQ(nextDiscovery(), rejected.next);
        EXPECT_EQ(waited, attemptAfter(rejected.pause));
    }
}

TEST_F(FailoverTest, ALoginEndsTheWaitAfterARejection) {
    logIn();
    nextDiscovery();
    confirmDiscovery();
    answer(RegistrationReject{.rejectReason = RegistrationRejectReason::resourceUnavailable});
    logIn("202");
    nextDiscovery();
    EXPECT_EQ(waited, 0);
    confirmDiscovery();
    answer(rcf());
    pass(50s);
    EXPECT_TRUE(ras->isRegistered());
}

TEST_F(FailoverTest, TriesAnotherPortWhenANatHasChangedIt) {
    setServers(setting<eDATA_MCIPADD>(), {A});
    logIn();
    nextDiscovery();
    const uint16_t port = network.rasPort;
    GatekeeperConfirm confirm = gcf();
    confirm.nonStandardData = nsdOf(nsd::DiscoveryResponse{nsd::Ip4Address{{192, 0, 2, 1}, 1}});
    answer(confirm);
    EXPECT_EQ(dialogue.status, "NAPT Error");
    nextDiscovery();
    EXPECT_NE(network.rasPort, port);
    EXPECT_EQ(setting<eDATA_NVPHONEXT>(), "201");
}

TEST_F(FailoverTest, FollowsServersThatHaveMovedOnceTheyAreSilent) {
    const std::string D = "10.0.0.4";
    beRegistered();
    setServers(setting<eDATA_MCIPADD>(), {A, D});
    loseChannel();
    EXPECT_LE(timeUntilAsked(D), 30);
    confirmDiscovery();
    answer(rcf());
    openChannel();
    EXPECT_TRUE(ras->isRegistered());
}

TEST_F(FailoverTest, ShunsAServerThatRefusesTheCertificate) {
    logIn();
    for (const std::string& server : {A, B, C}) {
        EXPECT_EQ(nextDiscovery(), server);
        confirmDiscovery();
        answer(RegistrationReject{
            .nonStandardData = nsdOf(nsd::LoginDenied{nsd::LoginDeniedReason::diagnosticReason, 20594}),
            .rejectReason = RegistrationRejectReason::securityDenial});
    }
    EXPECT_EQ(dialogue.status, dialogue.reason(RAS_SECURITY_DENIAL));
    EXPECT_EQ(nextDiscovery(), A) << "its certificate may be good by now";
    EXPECT_EQ(waited, attemptAfter(pauses::AFTER_REFUSED_USER));
    EXPECT_EQ(dialogue.status, dialogue.reason(RAS_SECURITY_DENIAL));
    confirmDiscovery();
    answer(rcf());
    EXPECT_TRUE(ras->isRegistered());
}

TEST_F(FailoverTest, StaysWithThePrimaryServerForTheSearchTimeAndReturnsToIt) {
    beRegistered();
    loseChannel();
    EXPECT_NEAR(timeUntilAsked(B), wholeSeconds(pauses::PRIMARY_SERVER_SEARCH), 6);
    confirmDiscovery();
    answer(rcf());
    openChannel();
    EXPECT_THAT(phone.logins, ElementsAre(false, true));

    loseChannel();
    EXPECT_EQ(nextDiscovery(), A);
    EXPECT_EQ(timeUntilAsked(B), attemptAfter(DISCOVERY_TIMEOUT));
}

TEST_F(FailoverTest, KeepsACallWhileSpeechArrivesAndMovesOnAfterIt) {
    beRegistered();
    phone.inCall = true;
    loseChannel();
    pass(30min);
    EXPECT_TRUE(phone.inCall && !phone.restarted && dialogue.status.empty());
    EXPECT_THAT(network.sent, testing::Each(testing::Field(&SentMessage::server, A)));

    phone.hearsSpeech = false;
    runUntil(now + pauses::SILENT_CALL, [&] { return !phone.inCall; });
    EXPECT_FALSE(phone.inCall);
    network.sent.clear();
    hangUp();
    EXPECT_NE(nextDiscovery(), A);
}

TEST_F(FailoverTest, StaysWithAServerThatAnswersBeforeThePhoneHearsOfTheEndOfTheCall) {
    for (const bool hasAccepted : {false, true}) {
        beRegistered();
        phone.inCall = true;
        loseChannel();
        pass(2min);
        hangUp();
        ASSERT_EQ(timeUntilAsked(B), attemptAfter(0s));
        confirmDiscovery();
        if (hasAccepted)
            answer(rcf());
        hangUp();
        pass(1s);
        EXPECT_EQ(ras->isRegistered(), hasAccepted);
        EXPECT_THAT(network.sent, testing::Each(testing::Field(&SentMessage::server, B)));
    }
}

TEST_F(FailoverTest, LeavesACallInPeaceWhenItsServerHasForgottenThePhone) {
    for (const bool serverConnects : {false, true}) {
        tts = serverConnects;
        beRegistered();
        phone.inCall = true;
        next<RegistrationRequest>();
        answer(RegistrationReject{.rejectReason = RegistrationRejectReason::discoveryRequired});
        EXPECT_EQ(dialogue.status, "");
        pass(2min);
        EXPECT_TRUE(phone.inCall);
        network.sent.clear();
        hangUp();
        EXPECT_EQ(nextDiscovery(), A);
    }
}

TEST_F(FailoverTest, EndsTheMediaOfACallThatIsOverWhenNobodyElseCan) {
    const auto mediaHaveEnded = [&] { return std::ranges::count(network.events, "end of media") == 1; };
    beRegistered();
    phone.hasMedia = phone.inCall = true;
    hangUp();
    EXPECT_FALSE(mediaHaveEnded()) << "the server does it";
    loseChannel();
    EXPECT_TRUE(mediaHaveEnded());

    network.events.clear();
    beRegistered();
    phone.inCall = true;
    deliver(UnregistrationRequest{.requestSeqNum = 1, .endpointIdentifier = u"phone"}, last.server);
    EXPECT_FALSE(mediaHaveEnded());
    hangUp();
    pass(1s);
    EXPECT_TRUE(mediaHaveEnded());
}

TEST_F(FailoverTest, RegistersDuringACallOnlyWithAServerThatKnowsIt) {
    for (const bool serverKnowsIt : {false, true}) {
        phone.inCall = false;
        beRegistered();
        phone.inCall = phone.callWaits = true;
        loseChannel();
        nextDiscovery();
        confirmDiscovery();
        accepted.callPresent = serverKnowsIt;
        answer(rcf());
        EXPECT_EQ(ras->isRegistered(), serverKnowsIt);
        if (serverKnowsIt)
            openChannel();
        pass(10s);
        EXPECT_EQ(phone.callWaits, serverKnowsIt);
    }
}

TEST_F(FailoverTest, RegistersAtOnceFromAnotherAddressOfItsOwn) {
    for (const auto& [isSearching, isInCall] : {std::pair{false, false}, {true, false}, {false, true}, {true, true}}) {
        setSetting<eDATA_IPADD>(0x0A000064);
        beRegistered();
        phone.inCall = isInCall;
        if (isSearching) {
            loseChannel();
            pass(7s + pauses::RETRY_INTERVAL);
        }
        setSetting<eDATA_IPADD>(0x0A000065);
        ras->failover.onNewAddress(true);
        EXPECT_FALSE(phone.inCall) << "its speech would never come back";
        if (isInCall)
            hangUp();
        network.sent.clear();
        EXPECT_EQ(addressOf(next<GatekeeperRequest>().rasAddress).address, address("10.0.0.101"));
        EXPECT_EQ(waited, attemptAfter(0s));
        answer(gcf());
        const auto request = next<RegistrationRequest>();
        EXPECT_TRUE(NsdMessage::contentOf<nsd::LoginRequest>(request.nonStandardData)->forceLogin);
    }
}

TEST_F(FailoverTest, RestartsWhenNoServerHasAnsweredForTooLong) {
    logIn();
    pass(pauses::WITHOUT_ANY_SERVER + 10s);
    EXPECT_FALSE(phone.restarted);
    pass(30s);
    EXPECT_TRUE(phone.restarted);
}

TEST_F(FailoverTest, RestartsAlsoWhenSomebodyLogsInMeanwhile) {
    logIn();
    runUntil(now + pauses::WITHOUT_ANY_SERVER + 1min, [&] { return dialogue.status == "Restarting..."; });
    logIn("202");
    pass(pauses::RESTART_SHOWN);
    EXPECT_TRUE(phone.restarted);
    EXPECT_EQ(currentCredentials().extension, "202");
}

TEST_F(FailoverTest, RestartsAlsoWhenItKnowsNoServerOrNoWayToOne) {
    for (const bool knowsServers : {true, false}) {
        phone.restarted = false;
        network.hasWay = !knowsServers;
        setServers(setting<eDATA_MCIPADD>(), knowsServers ? std::vector{A, B} : std::vector<std::string>());
        logIn();
        pass(pauses::WITHOUT_ANY_SERVER - 1min);
        EXPECT_FALSE(phone.restarted);
        EXPECT_LE(network.sent.size(), 9 * 12U) << "as often as a silent server at most";
        pass(2min);
        EXPECT_TRUE(phone.restarted);
    }
}

TEST_F(FailoverTest, RemembersTheAlternateServersAfterARestart) {
    setServers(setting<eDATA_MCIPADD>(), {A});
    alternates = {{{transport(A), std::u16string{0}}, {transport(C), std::u16string{2, 1}}}};
    beRegistered();

    logIn();
    EXPECT_EQ(timeUntilAsked(C), attemptAfter(DISCOVERY_TIMEOUT)) << "when the first is silent";
    logIn();
    nextDiscovery();
    answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::neededFeatureNotSupported});
    EXPECT_EQ(nextDiscovery(), C) << "when it sends the phone to a backup";
}

TEST_F(FailoverTest, AsksTheServersOfTheDayBeforeWhileNoNameLeadsToOne) {
    const std::string moved = "10.9.9.9";
    beRegistered();
    setServers(setting<eDATA_MCIPADD>(), {});
    setting<eDATA_RASGKLIST>().clear();
    logIn();
    EXPECT_EQ(nextDiscovery(), A);
    setServers(setting<eDATA_MCIPADD>(), {moved});
    EXPECT_LE(timeUntilAsked(moved), 60);
}

TEST_F(FailoverTest, SavesAsManyLongAddressesAsFit) {
    std::vector<std::string> servers;
    for (int host = 1; host <= 20; host++)
        servers.push_back("2001:db8:1111:2222:3333:4444:5555:" + std::to_string(1000 + host));
    setServers(setting<eDATA_RASGKLIST>(), servers);
    saveLists();
    CServerList saved;
    saved.loadGatekeeperLists();
    EXPECT_EQ(saved.getDisplayText(), setting<eDATA_RASGKLIST>().getDisplayText());

    setServers(setting<eDATA_RASGKLIST>(), {A});
    saveLists();
    saved.clear();
    saved.loadGatekeeperLists();
    EXPECT_EQ(saved.getDisplayText(), A);
}

// --- The server opens the channel ---

class Tts : public FailoverTest {
protected:
    Tts() {
        tts = true;
        alternates.emplace();
        for (const char* server : {"10.0.0.1", "10.0.1.1", "10.0.2.1", "10.0.3.1", "10.0.4.1"})
            alternates->push_back({transport(server), std::u16string{0, 1}});
        alternates->push_back({transport(B), std::u16string{2, 1}});
        beRegistered();
    }
    std::vector<std::string> nextAdmission() {
        std::vector<std::string> servers(3);
        for (std::string& server : servers)
            server = (next<AdmissionRequest>(), last.server);
        return servers;
    }
};

TEST_F(Tts, HasALongPaceWithAChannelAndAShortOneWithout) {
    std::vector<int64_t> pauses;
    const auto note = [&](int requests) {
        while (requests-- > 0)
            pauses.push_back((next<RegistrationRequest>(), waited));
    };
    note(3);
    loseChannel();
    note(4);
    EXPECT_EQ(last.server, "10.0.1.1");
    answer(rcf());
    note(1);
    EXPECT_THAT(pauses, ElementsAre(300, 40, 30, 0, 3, 3, 6, 19));
}

TEST_F(Tts, SendsNoKeepAliveBeforeTheLastQuarterOfTheTimeToLive) {
    RegistrationConfirm confirm = rcf();
    next<RegistrationRequest>();
    for (const uint32_t timeToLive : {31, 60, 120, 400}) {
        confirm.timeToLive = timeToLive;
        answer(confirm);
        next<RegistrationRequest>();
        EXPECT_EQ(waited, timeToLive * 3 / 4);
    }
}

TEST_F(Tts, KeepsACallOnAChannelWhoseServerAnswersNoKeepAlive) {
    phone.inCall = true;
    pass(30min);
    EXPECT_TRUE(phone.inCall && network.connected);
    EXPECT_THAT(network.sent, testing::Each(testing::Field(&SentMessage::server, A)));
}

TEST_F(Tts, AsksThreeAddressesAtATimeAndGoesOnWithTheOneThatConnects) {
    phone.inCall = true;
    loseChannel();
    for (int repeats = 0; repeats < 3; repeats++)
        EXPECT_THAT(nextAdmission(), ElementsAre(A, "10.0.1.1", "10.0.2.1"));
    EXPECT_THAT(nextAdmission(), ElementsAre("10.0.3.1", "10.0.4.1", A));
    EXPECT_TRUE(ras->channel.isInFailover(false));

    EXPECT_FALSE(ras->connections.admitsConnectionFrom(address("10.9.9.9")));
    EXPECT_TRUE(ras->connections.onFirstConnection(address("10.0.4.1"))) << "the call goes on without a Setup";
    ras->channel.CSChannelActive();
    EXPECT_FALSE(ras->channel.isInFailover(false));
    next<RegistrationRequest>();
    EXPECT_EQ(last.server, "10.0.4.1");
    EXPECT_TRUE(phone.inCall);
}

TEST_F(Tts, RegistersAnewWhenTheSearchTimeIsOver) {
    loseChannel();
    nextDiscovery();
    const int64_t searchTime = wholeSeconds(pauses::PRIMARY_SERVER_SEARCH);
    EXPECT_NEAR(waited, searchTime, 6);
    const int64_t untilNextServer = timeUntilAsked(B);
    EXPECT_GE(untilNextServer, searchTime - 6);
    EXPECT_LE(untilNextServer, searchTime + 4 * attemptAfter(DISCOVERY_TIMEOUT)) << "after its other addresses";
}

TEST_F(Tts, StopsSayingThatTheExtensionIsInUseOnceItHasGotIt) {
    logIn();
    nextDiscovery();
    confirmDiscovery();
    answer(h225::RegistrationReject{.nonStandardData = nsdOf(nsd::LoginDenied{nsd::LoginDeniedReason::userLoggedIn}),
                                    .rejectReason = h225::RegistrationRejectReason::undefinedReason});
    nextDiscovery();
    confirmDiscovery();
    EXPECT_EQ(dialogue.status, dialogue.reason(RAS_USER_LOGGED_IN));
    answer(rcf());
    EXPECT_EQ(dialogue.status, "");
}

TEST_F(Tts, ReactsToEachRefusedAdmission) {
    using enum AdmissionRejectReason;
    loseChannel();
    ras->channel.CSChannelREquesting();
    nextAdmission();
    answer(AdmissionReject{.rejectReason = resourceUnavailable});
    next<AdmissionRequest>();
    EXPECT_EQ(waited, wholeSeconds(pauses::BUSY_SERVER));
    answer(AdmissionReject{.rejectReason = callerNotRegistered});
    EXPECT_EQ(nextDiscovery(), A);
    EXPECT_EQ(waited, attemptAfter(0s));
}

TEST_F(Tts, LeavesAServerThatHasBecomeAnother) {
    loseChannel();
    next<RegistrationRequest>();
    RegistrationConfirm other = rcf();
    other.gatekeeperIdentifier = std::u16string{2, 1};
    answer(other);
    next<UnregistrationRequest>();
    EXPECT_EQ(nextDiscovery(), A);
}

TEST_F(Tts, DecidesOnASecondConnectionByAskingItsServer) {
    const struct {
        std::string peer;
        bool answered;
        const char* outcome;
    } cases[] = {
        {A, true, "adopt"},
        {B, true, "drop"},
        {A, false, "adopt with Setup"},
        {B, false, "adopt"},
    };
    for (const auto& second : cases) {
        network.events.clear();
        network.sent.clear();
        ras->connections.onSecondConnection(address(second.peer));
        next<RegistrationRequest>();
        if (second.answered)
            answer(rcf());
        runUntil(now + 1h, [&] { return !network.events.empty(); });
        EXPECT_THAT(network.events, ElementsAre(second.outcome));
        EXPECT_EQ(ras->state, CURRENT_STATE_REGISTERED);
    }
}

}  // namespace

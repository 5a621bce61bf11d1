/*
 * Plays the servers of a phone in simulated time and checks what the phone sends, when it sends
 * it, what its screen says and which login it keeps. Typically a test logs in, takes the next
 * request off network.sent, feeds an answer back through ras and looks at ras->state, dialogue,
 * phone or the stored settings. A request has to be taken before it is answered, because taking it
 * sets last and waited, on which the answers and the checks of pauses rest. confirmDiscovery()
 * goes one step further than answer(gcf()): it also takes the registration request that follows,
 * so that answer(rcf()) can come next. Settings and fields of accepted are set before the step
 * that reads them.
 */
#include "tests/manager/ras/registrationBench.h"

#include "core/product/modelType.h"
#include "manager/ras/h235/cryptoAgent.h"
#include "manager/ras/h235/ekeCryptoSession.h"
#include "manager/ras/login/storedCredentials.h"
#include "manager/ras/registration/rasDelegates.h"
#include "manager/ras/serverData/serverSettings.h"
#include "manager/ras/transport/integrityToken.h"
#include "tests/support/fuzz.h"
#include "tests/support/testAuthority.h"

using namespace h225;
using Mechanism = h235::AuthenticationMechanism;
using testing::AllOf;
using testing::ElementsAre;
using testing::Ge;
using testing::IsEmpty;
using testing::Lt;
using testing::Pair;

namespace {

// Gives two lower-case digits for each octet, the upper half first, so that 0x0E becomes "0e". An
// empty span gives an empty string.
std::string hex(std::span<const uint8_t> octets) {
    std::string text;
    for (const uint8_t octet : octets)
        text += {"0123456789abcdef"[octet >> 4], "0123456789abcdef"[octet & 15]};
    return text;
}

using RegistrationTest = RegistrationBench;

// Compares whole encoded messages, so that a change to a field, a default value or the encoding
// shows up even where the other tests, which look at single fields, would still pass. A deliberate
// change to one of the three requests needs new octets here.
TEST_F(RegistrationTest, SendsWhatServersExpect) {
    start();
    logIn("");
    next<GatekeeperRequest>();
    EXPECT_EQ(hex(last.octets),
              "03000001060008914a0005000a60864801bcfd3c010e01012d000a000064c09402020020471002480960864801bcfd3c"
              "010a000900000400000500000600000700000a00000b00000c00000d00000e00000f480960864801bcfd3c0109000240"
              "000120014000041d0000051c");
    confirmDiscovery();
    answer(rcf());
    openChannel();
    next<RegistrationRequest>();
    EXPECT_EQ(hex(last.octets),
              "0e000003060008914a00058001000a000064138801000a000064c094020cb50056450749505f50686f6e6505362e3731"
              "30340c0c01800b0800700068006f006e0065");
    ras->unregistration.beginLogOff();
    next<UnregistrationRequest>();
    EXPECT_EQ(hex(last.octets), "18c0000401000a0000641388000a60864801bcfd3c010e010204400800700068006f006e0065");
}

// The proof is the encoded challenge token, encrypted with the password. The test encodes the same
// token itself, decrypts what the phone has sent and expects equal octets.
TEST_F(RegistrationTest, AnswersTheChallengeWithThePassword) {
    logIn();
    nextDiscovery();
    const h235::ClearToken challenge{.tokenOID = identifiers::noToken, .challenge = asn1::OctetString(16, 7)};
    GatekeeperConfirm confirm = gcf();
    confirm.authenticationMode = Mechanism::pwdSymEnc;
    confirm.algorithmOID = identifiers::desEcb;
    confirm.tokens = {challenge};
    answer(confirm);

    auto proof = std::get<h235::Encrypted>(next<RegistrationRequest>().cryptoTokens.value().at(0));
    std::vector<uint8_t> expected;
    asn1_encode_pdu(challenge, expected);
    EXPECT_EQ(proof.algorithmOID, identifiers::desEcb);
    // Decrypts in place, so the comparison below makes sense only after success; hence ASSERT. The
    // variable proof is a copy, and the message in last stays as it was sent.
    ASSERT_TRUE(CCryptoAgent::_decrypt(proof.encryptedData, "1234", DesKeyMode::OLD));
    EXPECT_EQ(proof.encryptedData, expected);

    // The second confirmation carries no challenge. A phone that had kept the first one would add
    // cryptoTokens to this registration as well.
    ras->discovery.registerWithGK();
    nextDiscovery();
    answer(gcf());
    EXPECT_FALSE(next<RegistrationRequest>().cryptoTokens) << "an old challenge is not answered again";
}

// A saved session belongs to one extension. When it was saved for 202 and 201 logs in, the request
// has to begin a new key exchange and therefore contains a dhkey; when it was saved for 201
// itself, the dhkey is absent.
TEST_F(RegistrationTest, OffersItsSavedKeysOnlyToTheirUserAndLogsInWithoutThemAtAServerThatWantsNone) {
    for (const std::string lastUser : {"202", "201"}) {
        const std::vector<uint8_t> masterKey(20, 1), id{1, 2};
        EKECryptoSession(lastUser, "1234", CryptoKey(masterKey), id).saveSession();
        storePreviousCredentials({lastUser, "1234"});
        logIn();
        EXPECT_EQ(next<GatekeeperRequest>().tokens.value().at(0).dhkey.has_value(), lastUser != "201");
    }
    // The last request has offered the saved keys, and the server confirms without choosing them.
    // The phone has to register all the same.
    confirmDiscovery();
    answer(rcf());
    EXPECT_TRUE(ras->isRegistered());
}

// With protocol 1, two confirmations are of no use: one asks for the password mechanism with a
// challenge, the other chooses integrity tokens but gives values of two octets each. Neither may
// end the discovery or bring about a registration request.
TEST_F(RegistrationTest, KeepsAskingAfterAConfirmationThatIsOfNoUse) {
    setSetting<eDATA_H323SIGPROTOCOL>(1);
    logIn();
    const uint16_t number = next<GatekeeperRequest>().requestSeqNum;
    GatekeeperConfirm weaker = gcf(), shortValues = gcf();
    weaker.authenticationMode = Mechanism::pwdSymEnc;
    weaker.tokens = {{{.tokenOID = identifiers::noToken, .challenge = asn1::OctetString(16, 7)}}};
    shortValues.authenticationMode = identifiers::integrityToken;
    const std::vector<uint8_t> two(2, 1);
    shortValues.tokens = {
        {{.tokenOID = identifiers::integrityToken,
          .profileInfo = {{profileElement(TokenElement::NONCE, two), profileElement(TokenElement::SESSION_ID, two),
                           profileElement(TokenElement::ICV, two)}}}}};
    for (const GatekeeperConfirm& confirm : {weaker, shortValues}) {
        answer(confirm);
        EXPECT_THAT(network.sent, IsEmpty());
        // The same number after five seconds shows that the phone repeats its request and has not
        // begun a new attempt because of the confirmation.
        EXPECT_EQ(next<GatekeeperRequest>().requestSeqNum, number);
        EXPECT_EQ(waited, 5);
    }
}

// A refusal for security reasons must not lead the phone to accept less afterwards. Protocol 0
// takes both confirmations, the plain one and the one that names integrity tokens without
// delivering any; protocols 1 and 2 take neither.
TEST_F(RegistrationTest, IsNotTalkedOutOfTheProtectionThatItsAdministratorWants) {
    for (const uint16_t protocol : {0, 1, 2}) {
        SCOPED_TRACE(protocol);
        setSetting<eDATA_H323SIGPROTOCOL>(protocol);
        for (const bool namesKeys : {false, true}) {
            logIn();
            nextDiscovery();
            answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::securityDenial});
            nextDiscovery();
            GatekeeperConfirm confirm = gcf();
            // With protocol 2 the mode stays unset, so both rounds try the plain confirmation
            // there.
            if (namesKeys && protocol != 2)
                confirm.authenticationMode = identifiers::integrityToken;
            answer(confirm);
            EXPECT_EQ(ras->state == CURRENT_STATE_GCF_DONE, protocol == 0);
        }
        // The extension is cleared before the start, so that the phone comes up without a user
        // while the protocol setting still holds.
        setSetting<eDATA_NVPHONEXT>("");
        start();
        logIn("");
        nextDiscovery();
        confirmDiscovery();  // without a password there is nothing to protect
    }
}

// Forged refusals arrive both before and after the server's confirmation, and the discovery has to
// end with the confirmation nevertheless.
TEST_F(RegistrationTest, IsRefusedByNobodyWhileItsServerAnswers) {
    for (const uint16_t protocol : {1, 2}) {
        setSetting<eDATA_H323SIGPROTOCOL>(protocol);
        logIn();
        nextDiscovery();
        // One call sends 20 refusals at intervals of 100 ms and so takes two seconds.
        const auto forgeRefusals = [this] {
            for (int forged = 0; forged < 20; forged++, pass(100ms))
                answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::terminalExcluded});
        };
        forgeRefusals();
        GatekeeperConfirm confirm = gcf();
        confirm.authenticationMode = Mechanism::tls;
        answer(confirm);
        // A confirmation that names TLS may be held back for a while, as the next test shows with
        // its wait of one second. These two seconds of refusals outlast that wait, so they also
        // hit the phone while it has not decided yet.
        forgeRefusals();
        EXPECT_EQ(ras->state, CURRENT_STATE_GCF_DONE);
    }
}

// With protocol 1, an unproven confirmation may neither put an error on the screen nor change the
// phone's own address, and one that names TLS takes effect only after a pause in which a better
// answer could come.
TEST_F(RegistrationTest, BelievesNothingThatIsToBeProvenYet) {
    setSetting<eDATA_H323SIGPROTOCOL>(1);
    logIn();
    nextDiscovery();
    GatekeeperConfirm confirm = gcf();
    // Port 1 is not the port from which the phone sends. If the phone believed this, it would have
    // to report a problem with address translation.
    confirm.nonStandardData = nsdOf(nsd::DiscoveryResponse{nsd::Ip4Address{{192, 0, 2, 1}, 1}});
    answer(confirm);
    EXPECT_NE(dialogue.status, "NAPT Error");
    confirm = gcf();
    confirm.authenticationMode = Mechanism::tls;
    answer(confirm);
    EXPECT_NE(ras->state, CURRENT_STATE_GCF_DONE) << "the server may prove another answer by keys";
    pass(1s);
    EXPECT_EQ(ras->state, CURRENT_STATE_GCF_DONE);
    EXPECT_EQ(ras->local.rasAddress(address(A)), transport("10.0.0.100", network.rasPort));
}

// The stored previous credentials tell whether a login has worked before: 201 logs in, so "201"
// means yes and "202" means no. A login that has not worked is dropped after the first series of
// refusals. One that has worked survives that series, and with protocol 1 also ten more minutes of
// them.
TEST_F(RegistrationTest, KeepsALoginThatHasWorkedWhenAnybodyCanRefuseIt) {
    for (const uint16_t protocol : {0, 1})
        for (const std::string lastUser : {"201", "202"}) {
            setSetting<eDATA_H323SIGPROTOCOL>(protocol);
            storePreviousCredentials({lastUser, "1234"});
            dialogue.loginTimesOver = 0;
            logIn();
            // Looks once a second for requests and refuses each of them until the time is over.
            // The inner loop empties network.sent, because several requests may have gathered
            // within that second.
            const auto refuseFor = [this](Duration time) {
                for (const auto end = now + time; now < end; pass(1s))
                    while (!network.sent.empty()) {
                        nextDiscovery();
                        answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::terminalExcluded});
                    }
            };
            // Three times the wait for an authenticated answer plus the pause before a retry, and
            // one second to spare.
            refuseFor(3 * (pauses::AUTHENTICATED_ANSWER + pauses::RETRY_INTERVAL) + 1s);
            EXPECT_EQ(dialogue.status, dialogue.reason(RAS_TERMINAL_EXCLUDED));
            EXPECT_EQ(setting<eDATA_NVPHONEXT>(), lastUser == "201" ? "201" : "");
            refuseFor(10min);
            const bool isKept = lastUser == "201" && protocol == 1;
            // By now 201 has lost its login with protocol 0 too, so of the four combinations just
            // one keeps it.
            EXPECT_EQ(setting<eDATA_NVPHONEXT>(), isKept ? "201" : "");
            EXPECT_EQ(dialogue.loginTimesOver, isKept ? 0 : 1) << "then the phone registers without a user";
        }
}

// Each case is refused for four minutes, then accepted, then refused for twelve. The phone has to
// come back by itself as 201 after the first period and has to have given up after the second.
TEST_F(RegistrationTest, ALoginThatHasWorkedOutlivesWrongRefusals) {
    using Denied = nsd::LoginDeniedReason;
    // A case with a value in discovery is refused when the phone asks for a server; the others are
    // refused when it registers. The field denied adds the server's own reason to a registration
    // refusal.
    const struct {
        std::optional<GatekeeperRejectReason> discovery;
        RegistrationRejectReason registration{};
        std::optional<Denied> denied = {};
    } cases[] = {
        {GatekeeperRejectReason::terminalExcluded},
        {GatekeeperRejectReason::neededFeatureNotSupported},
        {{}, RegistrationRejectReason::securityDenial},
        {{}, RegistrationRejectReason::undefinedReason, Denied::invalidSetType},
    };
    // With a single server, no other one can take the phone in while this one refuses.
    setServers(setting<eDATA_MCIPADD>(), {A});
    for (const auto& refused : cases) {
        // The loop variable is a reference into the array, so the difference of the addresses is
        // the index of the case.
        SCOPED_TRACE(&refused - cases);
        storePreviousCredentials({"201", "1234"});
        // Handles each request until the time is over. With refuses set, it refuses the kind of
        // request that the case is about and confirms the other kind; without it, it confirms
        // both.
        const auto answerFor = [&](Duration time, bool refuses) {
            for (const auto end = now + time; now < end; pass(1s))
                while (!network.sent.empty()) {
                    // Looks at the front message without removing it, because next() has to be
                    // told the type of the message that it is to take.
                    last = network.sent.front();
                    const bool isDiscovery = last.as<GatekeeperRequest>().has_value();
                    if (isDiscovery)
                        next<GatekeeperRequest>();
                    else
                        next<RegistrationRequest>();
                    // Example: for the case with terminalExcluded a discovery request is refused
                    // and a registration request confirmed; for the case with securityDenial it is
                    // the other way round.
                    if (!refuses || isDiscovery != refused.discovery.has_value()) {
                        if (isDiscovery)
                            answer(gcf());
                        else
                            answer(rcf());
                    } else if (isDiscovery) {
                        answer(GatekeeperReject{.rejectReason = *refused.discovery});
                    } else {
                        RegistrationReject reject{.rejectReason = refused.registration};
                        if (refused.denied)
                            reject.nonStandardData = nsdOf(nsd::LoginDenied{*refused.denied});
                        answer(reject);
                    }
                }
        };
        beRegistered();
        // A registered phone sends keep-alives, which are registration requests, so the cases
        // without a discovery reason meet their refusal that way. The others need a lost channel
        // to make the phone look for a server again.
        if (refused.discovery)
            loseChannel();
        answerFor(4min, true);
        EXPECT_FALSE(ras->isRegistered());
        EXPECT_TRUE(dialogue.login || dialogue.status.starts_with("reason")) << "anybody can log in";
        // The time allowed is the pause that belongs to the kind of refusal plus five seconds. A
        // refused password has a pause of its own.
        answerFor(
            5s + (refused.registration == RegistrationRejectReason::securityDenial ? pauses::AFTER_SECOND_WRONG_PASSWORD
                                                                                   : pauses::AFTER_REFUSED_USER),
            false);
        EXPECT_TRUE(ras->isRegistered());
        EXPECT_EQ(ras->client.extension, "201");

        openChannel();
        if (refused.discovery)
            loseChannel();
        answerFor(12min, true);
        // Drops what was sent before, so that the two minutes that follow show whether the phone
        // still asks.
        network.sent.clear();
        pass(2min);
        EXPECT_THAT(network.sent, IsEmpty()) << "he is gone for good";
        // The screen still shows the end of this case, which the next one must not find.
        dialogue = {};
    }
}

// A password that the server calls wrong is given three times in all. Refusals of the unknown user
// that came before do not use up any of these tries.
TEST_F(RegistrationTest, GivesARefusedPasswordOnlyAFewTimes) {
    storePreviousCredentials({"201", "1234"});
    setServers(setting<eDATA_MCIPADD>(), {A});
    for (const int timesUnknown : {0, 2}) {
        // The round before has ended with the extension cleared, so the user logs in again.
        logIn();
        for (int refusals = 0; refusals < timesUnknown; refusals++) {
            nextDiscovery();
            answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::terminalExcluded});
        }
        int tries = 0;
        std::optional<Scheduler::Clock::time_point> begun;
        // Ends when the phone has dropped the login. The number of tries is the result and is
        // compared below.
        for (; setting<eDATA_NVPHONEXT>() == "201"; tries++) {
            nextDiscovery();
            confirmDiscovery();
            // Set in the first pass and kept in the later ones, so it marks the first try.
            begun = begun.value_or(now);
            // The first two tries lie within five minutes, and the third comes at least five
            // minutes after the first. The comparison holds in both directions: a third try that
            // comes too early fails, and so does a second one that comes too late.
            EXPECT_EQ(now - *begun >= 5min, tries == 2);
            answer(RegistrationReject{.rejectReason = RegistrationRejectReason::securityDenial});
        }
        EXPECT_EQ(tries, 3) << "after it was unknown " << timesUnknown << " times";
    }
}

// During a call the refusal of a keep-alive leaves the screen empty. The phone searches again
// after the pause for a refused user at the latest, and the call goes on through the new
// registration.
TEST_F(RegistrationTest, ARefusalInACallDisturbsNobody) {
    storePreviousCredentials({"201", "1234"});
    // Set before beRegistered(), because the confirmation is made from accepted.
    accepted.callPresent = true;
    beRegistered();
    phone.inCall = true;
    next<RegistrationRequest>();
    answer(RegistrationReject{.rejectReason = RegistrationRejectReason::securityDenial});
    EXPECT_EQ(dialogue.status, "");
    nextDiscovery();
    EXPECT_LE(waited, attemptAfter(pauses::AFTER_REFUSED_USER));
    confirmDiscovery();
    answer(rcf());
    EXPECT_TRUE(phone.inCall && ras->isRegistered());
}

// A phone without a user has nobody whom it could ask to log in again, so it must not stop. After
// three servers have refused it, the next question has to come within 70 seconds.
TEST_F(RegistrationTest, GoesOnAskingWithoutAUserWhenAllHaveRefusedIt) {
    for (const auto reason : {GatekeeperRejectReason::terminalExcluded, GatekeeperRejectReason::invalidRevision}) {
        start();
        logIn("");
        for (int server = 0; server < 3; server++) {
            nextDiscovery();
            answer(GatekeeperReject{.rejectReason = reason});
        }
        // Requests that are already under way are thrown away, so that the pause measured below is
        // the one before a new request.
        pass(2s);
        network.sent.clear();
        nextDiscovery();
        EXPECT_LE(waited, 70);
    }
}

// Every confirmation here is followed by a failed certificate. Once each of the three servers has
// failed, the screen has to keep saying so, even while a further server has just confirmed.
TEST_F(RegistrationTest, SaysAllTheTimeThatNoServerCanBeBelieved) {
    setSetting<eDATA_H323SIGPROTOCOL>(1);
    logIn();
    for (int attempt = 0; attempt < 9; attempt++) {
        nextDiscovery();
        GatekeeperConfirm confirm = gcf();
        confirm.authenticationMode = Mechanism::tls;
        answer(confirm);
        // The status is read before the failure of the current attempt is reported. At attempt 2
        // only two servers have failed, and at attempt 3 all three have.
        const bool allAreRefused = attempt >= 3;
        EXPECT_EQ(dialogue.status == dialogue.reason(RAS_SECURITY_DENIAL), allAreRefused);
        ras->failover.certFailed(CertificateFault::OTHER);
    }
}

// The clock stands ten years ahead, so certificates seem to be out of date everywhere. After four
// failures because of the date, two for each of the two servers, the phone gives its time up.
TEST_F(RegistrationTest, ForgetsATimeByWhichItCouldBelieveNoServer) {
    const PhoneClockAt inTenYears(3650);
    setServers(setting<eDATA_MCIPADD>(), {A, B});
    logIn();
    for (const bool isKnown : {true, true, true, false}) {
        nextDiscovery();
        confirmDiscovery();
        ras->failover.certFailed(CertificateFault::DATE);
        EXPECT_EQ(IsSystemTimeSet(), isKnown);
    }
    // Without a time the reason for the failures is gone, so the phone asks again within about two
    // seconds and does not wait longer.
    nextDiscovery();
    EXPECT_LE(waited, attemptAfter(2s));
}

// Each reason for which servers reject a discovery has its text on the screen, and several reasons
// share one. For a minute every question is refused with the same reason, and the questions are
// counted for each server.
TEST_F(RegistrationTest, SaysWhyAllServersRefuseAndAsksEachAgainWithoutPressingThem) {
    using enum GatekeeperRejectReason;
    const std::pair<GatekeeperRejectReason, RasFailure> cases[] = {
        {resourceUnavailable, RAS_GK_RESOURCE_UNAVAILABLE},
        {noVoip, RAS_GK_RESOURCE_UNAVAILABLE},
        {invalidRevision, RAS_INVALID_REVISION},
        {neededFeatureNotSupported, RAS_INVALID_REVISION},
        {undefinedReason, RAS_UNKNOWN_REASON},
        {securityDenial, RAS_SECURITY_DENIAL},
    };
    beRegistered();  // so that the phone knows which servers are backups
    for (const auto& [reason, shown] : cases) {
        SCOPED_TRACE(static_cast<int>(reason));
        logIn();
        std::map<std::string, int> questions;
        // The refusal stands in the step of the loop, after the question has been counted.
        for (const auto end = now + 1min; now < end; answer(GatekeeperReject{.rejectReason = reason}))
            questions[nextDiscovery()]++;
        // The map is sorted by address, and ElementsAre also fails if a fourth server was asked.
        // Each server gets at least three questions in the minute; the first gets at most eight,
        // so that it is not pressed.
        EXPECT_THAT(questions, ElementsAre(Pair(A, AllOf(Ge(3), Lt(9))), Pair(B, Ge(3)), Pair(C, Ge(3))));
        EXPECT_EQ(dialogue.status, dialogue.reason(shown));
        // A confirmation has to clear the reason from the screen at once.
        nextDiscovery();
        confirmDiscovery();
        EXPECT_EQ(dialogue.status, "");
    }
}

// The server confirms every time, but nothing comes of it. A phone that started again at once
// would flood it with requests, so the questions of one minute are counted.
TEST_F(RegistrationTest, LeavesAServerTimeWhoseConfirmationIsOfNoUse) {
    // The ways in which a confirmed registration comes to nothing: data that cannot be decoded, a
    // connection that fails, a channel that breaks and a channel that the server closes.
    const std::function<void()> uses[] = {
        [&] {
            RegistrationConfirm unreadable = rcf();
            unreadable.nonStandardData->data = {0xFF};
            answer(unreadable);
        },
        [&] { answer(rcf()), ras->connections.onConnectFailed(); },
        [&] { answer(rcf()), loseChannel(); },
        [&] { answer(rcf()), ras->channel.CSChannelClosedByServer(); },
    };
    setServers(setting<eDATA_MCIPADD>(), {A});
    // Each way is tried without a call and within one. Within a call the screen must not show that
    // the phone is searching.
    for (const bool inCall : {false, true})
        for (const auto& use : uses) {
            SCOPED_TRACE(&use - uses);
            logIn();
            phone.inCall = inCall;
            accepted.callPresent = inCall;
            int questions = 0;
            for (const auto end = now + 1min; now < end; questions++) {
                nextDiscovery();
                confirmDiscovery();
                use();
                EXPECT_EQ(dialogue.status.starts_with("Discover"), !inCall);
            }
            // At most 14 questions in 60 seconds means more than four seconds between them on
            // average.
            EXPECT_LT(questions, 15);
        }
}

// The password goes into registration requests on the TLS connection, and the keep-alive that
// later goes to the plain address has no tokens at all.
TEST_F(RegistrationTest, NeverSendsThePasswordOutsideOfTls) {
    tts = true;
    beRegistered();
    // This keep-alive stays unanswered when the new discovery begins, so the registration follows
    // upon a request that is still open.
    ras->keepAlive.sendNow();
    ras->discovery.registerWithGK();
    nextDiscovery();
    GatekeeperConfirm confirm = gcf();
    confirm.authenticationMode = Mechanism::tls;
    confirm.featureSet->supportedFeatures->back().parameters->push_back({5U, true});
    answer(confirm);
    ras->connections.onConnected();
    // None of the three is answered, so the repetitions are checked too: they contain the password
    // and stay on the connection.
    for (int tries = 0; tries < 3; tries++) {
        EXPECT_EQ(next<RegistrationRequest>().tokens.value().at(0).password, u"1234");
        EXPECT_EQ(last.server, "TLS");
    }
    answer(rcf());
    EXPECT_FALSE(next<RegistrationRequest>().tokens);
    EXPECT_EQ(last.server, A) << "a keep-alive needs no connection";
}

// The phone has a stored extension but no password. It registers nevertheless, with a token that
// lacks the password, and leaves the decision to the server. The test uses start() because logIn()
// would supply a password.
TEST_F(RegistrationTest, LetsTheServerJudgeAUserWithoutAPassword) {
    setSetting<eDATA_NVPHONEXT>("201");
    start();
    nextDiscovery();
    GatekeeperConfirm confirm = gcf();
    confirm.authenticationMode = Mechanism::tls;
    answer(confirm);
    ras->connections.onConnected();
    EXPECT_FALSE(next<RegistrationRequest>().tokens.value().at(0).password);
}

// After a failed connection the phone pauses for at least nine seconds before its next discovery.
// At the end waited belongs to the second discovery, so it is the pause after the first failure
// that is checked.
TEST_F(RegistrationTest, LeavesAServerTimeThatTakesNoTlsConnections) {
    logIn();
    for (int tries = 0; tries < 2; tries++) {
        nextDiscovery();
        GatekeeperConfirm confirm = gcf();
        confirm.authenticationMode = Mechanism::tls;
        answer(confirm);
        ras->connections.onConnectFailed();
    }
    EXPECT_GE(waited, 9) << "thousands of phones may wait for it";
}

// At first there is no server at all. The search has to notice an address that appears a minute
// later without a new login or a restart.
TEST_F(RegistrationTest, FindsAServerThatTheNetworkNamesOnlyAfterTheStart) {
    setServers(setting<eDATA_MCIPADD>(), {});
    logIn();
    pass(1min);
    setServers(setting<eDATA_MCIPADD>(), {B});
    EXPECT_EQ(nextDiscovery(), B);
}

// The server asks for 20000 ms, and the phone repeats its request after 20 seconds. Where
// authentication is required, an unproven message can hold it up like this only until
// UNAUTHENTICATED_DELAY is reached; then it asks again within about five seconds.
TEST_F(RegistrationTest, WaitsAsLongAsTheServerAsks) {
    for (const bool requiresAuthentication : {false, true}) {
        setSetting<eDATA_H323SIGPROTOCOL>(requiresAuthentication);
        logIn();
        nextDiscovery();
        // Counts 20 seconds for each answer, even when the phone has waited less. That does no
        // harm, since the limit, once reached, stays reached.
        for (int time = 0; time < 160; time += 20) {
            answer(RequestInProgress{.delay = 20000});
            nextDiscovery();
            if (requiresAuthentication && std::chrono::seconds(time) >= pauses::UNAUTHENTICATED_DELAY)
                EXPECT_LE(waited, attemptAfter(5s)) << "after " << time << " s";
            else
                EXPECT_EQ(waited, 20) << "after " << time << " s";
        }
    }
}

// Two things in the confirmation change the registration: it goes to the address that the server
// names, and it gives the address under which the server has seen the phone. The port in that
// address equals the one from which the phone sends.
TEST_F(RegistrationTest, FollowsARedirectionAndTakesTheAddressBehindANat) {
    logIn();
    nextDiscovery();
    GatekeeperConfirm confirm = gcf();
    confirm.rasAddress = transport("10.0.0.9");
    confirm.nonStandardData = nsdOf(nsd::DiscoveryResponse{nsd::Ip4Address{{192, 0, 2, 1}, network.rasPort}});
    answer(confirm);
    EXPECT_THAT(next<RegistrationRequest>().rasAddress, ElementsAre(transport("192.0.2.1", network.rasPort)));
    EXPECT_EQ(last.server, "10.0.0.9");
}

// Ten ports are taken at first, and without a free one nothing can be sent.
TEST_F(RegistrationTest, TakesTheNextFreePortForEachAttempt) {
    network.takenPorts = {49300, 49301, 49302, 49303, 49304, 49305, 49306, 49307, 49308, 49309};
    logIn();
    pass(10s);
    EXPECT_THAT(network.sent, IsEmpty());
    // Leaves 49301 and 49309 free.
    network.takenPorts = {49300, 49302, 49303, 49304, 49305, 49306, 49307, 49308};
    nextDiscovery();
    const uint16_t first = network.rasPort;
    answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::resourceUnavailable});
    // Whichever of the two the first attempt used, the next has to use the other: 49309 after
    // 49301, or 49301 after 49309.
    EXPECT_EQ(next<GatekeeperRequest>().rasAddress, transport("10.0.0.100", first == 49301 ? 49309 : 49301));
}

// None of the first four keep-alives is answered, and the phone counts as registered nevertheless.
TEST_F(RegistrationTest, KeepsTheRegistrationAliveAlsoWithoutAnswers) {
    beRegistered();
    std::vector<int64_t> pauses;
    for (int request = 0; request < 4; request++)
        pauses.push_back((next<RegistrationRequest>(), waited));
    // The first request comes after 55 seconds, and two more follow at intervals of 45. Then 45
    // seconds of waiting and a new period of 55 add up to 100.
    EXPECT_THAT(pauses, ElementsAre(55, 45, 45, 45 + 55));
    // A lifetime of 3 is too short to be kept alive sensibly. The phone asks for 10 instead and
    // sends its next request after 5 seconds.
    answer(RegistrationConfirm{.endpointIdentifier = u"phone", .timeToLive = 3});
    EXPECT_EQ(next<RegistrationRequest>().timeToLive, 10U);
    EXPECT_EQ(waited, 5);
    EXPECT_TRUE(ras->isRegistered());
}

// The confirmation does not name the service, and the phone still has to report a login. After the
// server has unregistered it, the second registration counts as a new login and is reported again.
TEST_F(RegistrationTest, LogsInWithoutBeingToldTheService) {
    accepted.terminalService.reset();
    beRegistered();
    EXPECT_THAT(phone.logins, ElementsAre(false));
    deliver(UnregistrationRequest{.requestSeqNum = 1, .endpointIdentifier = u"phone"}, A);
    nextDiscovery();
    confirmDiscovery();
    answer(rcf());
    EXPECT_THAT(phone.logins, ElementsAre(false, false)) << "the phone has ended the user's session";
}

// The minute counts from the last key and not from the start: 50 and 59 seconds make 109 in all
// without the time being over, and one second more ends it.
TEST_F(RegistrationTest, GivesTheUserAMinuteAfterEachKey) {
    start();
    EXPECT_TRUE(dialogue.login);
    pass(50s);
    ras->login.restartLoginTimer();
    pass(59s);
    EXPECT_EQ(dialogue.loginTimesOver, 0);
    pass(1s);
    EXPECT_EQ(dialogue.loginTimesOver, 1);
}

TEST_F(RegistrationTest, TakesAnExtensionOverOnlyWhenTheUserSaysSo) {
    // Goes through a discovery up to the registration request, which confirmDiscovery() leaves in
    // last, and tells whether that request demands the extension. It leaves the request
    // unanswered, so the caller decides what follows.
    const auto isForced = [&] {
        nextDiscovery();
        confirmDiscovery();
        return NsdMessage::contentOf<nsd::LoginRequest>(last.as<RegistrationRequest>()->nonStandardData)->forceLogin;
    };
    const RegistrationReject inUse{.nonStandardData = nsdOf(nsd::LoginDenied{nsd::LoginDeniedReason::userLoggedIn})};
    logIn();
    EXPECT_FALSE(isForced());
    answer(inUse);
    EXPECT_FALSE(isForced()) << "half a minute later";
    answer(inUse);
    // The consent of the user counts for the registration that it leads to. After the channel is
    // lost, the phone asks politely again.
    ras->login.takeOverExtension();
    EXPECT_TRUE(isForced());
    answer(rcf());
    openChannel();
    loseChannel();
    EXPECT_FALSE(isForced()) << "somebody else may have it by now";
}

// Twenty minutes at half a minute each make 40 questions, and the remaining 100 minutes at twenty
// each make 5. The margin of two allows for the moments at which the pauses begin and end.
TEST_F(RegistrationTest, OftenAsksForAnExtensionThatItMayHoldItselfButNotForEver) {
    logIn();
    const auto end = now + 2h;
    int asked = 0;
    for (; now < end; asked++) {
        nextDiscovery();
        confirmDiscovery();
        answer(RegistrationReject{.nonStandardData = nsdOf(nsd::LoginDenied{nsd::LoginDeniedReason::userLoggedIn})});
    }
    EXPECT_NEAR(asked, 40 + 5, 2) << "for twenty minutes each half minute, then each twenty";
}

TEST_F(RegistrationTest, AsksForItsOldExtensionOnlyWhileNobodyTypesAnother) {
    logIn();
    nextDiscovery();
    confirmDiscovery();
    answer(RegistrationReject{.nonStandardData = nsdOf(nsd::LoginDenied{nsd::LoginDeniedReason::userLoggedIn})});
    // The discovery goes on while somebody types, but its confirmation does not lead to a
    // registration. As soon as the typing has ended, the next round registers.
    dialogue.typing = true;
    nextDiscovery();
    answer(gcf());
    EXPECT_THAT(network.sent, IsEmpty());
    dialogue.typing = false;
    nextDiscovery();
    confirmDiscovery();
}

// The server assigns the extension to the first phone that asks, and all phones start at the same time.
TEST_F(RegistrationTest, LeavesAnExtensionToThePhoneThatHadItBeforeTheServerWasAway) {
    beRegistered();
    UnregistrationRequest movedAway{.requestSeqNum = 1, .endpointIdentifier = u"phone"};
    // This code tells the phone that its user has moved to another one. The phone remembers that
    // beyond the restart below.
    movedAway.nonStandardData = nsdOf(nsd::LogoutRequest{.reason = 2009});
    deliver(movedAway, last.server);
    pass(1s);
    start();
    // No server has refused anything since the start, so the text can come only from what the
    // phone has stored.
    EXPECT_EQ(dialogue.status, dialogue.reason(RAS_USER_LOGGED_IN));
    nextDiscovery();
    EXPECT_EQ(waited, attemptAfter(pauses::WHILE_EXTENSION_IS_IN_USE));
    // The questions of these minutes stay unanswered, as if the server were away, and are then
    // thrown away.
    pass(3min);
    network.sent.clear();
    // When the server is back, the first confirmation brings no registration, which leaves a phone
    // that really holds the extension time to go first. The second confirmation does bring one.
    for (const bool isFirst : {true, false}) {
        nextDiscovery();
        answer(gcf());
        EXPECT_EQ(network.sent.empty(), isFirst);
    }
    next<RegistrationRequest>();
    answer(rcf());
    // The registration has removed the stored note, so after this start the first question comes
    // without a pause.
    start();
    nextDiscovery();
    EXPECT_EQ(waited, 0);
}

TEST_F(RegistrationTest, SaysAgainThatTheExtensionIsInUseWhenAnotherReasonHasTakenThatScreensPlace) {
    const RegistrationReject inUse{.nonStandardData = nsdOf(nsd::LoginDenied{nsd::LoginDeniedReason::userLoggedIn})};
    // Goes through one complete refusal and tells whether the screen then says that the extension
    // is in use.
    const auto isRefused = [&] {
        nextDiscovery();
        confirmDiscovery();
        answer(inUse);
        return dialogue.status == dialogue.reason(RAS_USER_LOGGED_IN);
    };
    logIn();
    EXPECT_TRUE(isRefused());
    // Two other failures come in between: a confirmation that has seen the phone at another port,
    // and a registration refusal for another reason. After each, a repeated refusal has to be
    // shown as if it were new.
    nextDiscovery();
    GatekeeperConfirm fromOtherPort = gcf();
    fromOtherPort.nonStandardData = nsdOf(nsd::DiscoveryResponse{nsd::Ip4Address{{192, 0, 2, 1}, 1}});
    answer(fromOtherPort);
    EXPECT_TRUE(isRefused());
    nextDiscovery();
    confirmDiscovery();
    answer(RegistrationReject{.rejectReason = RegistrationRejectReason::discoveryRequired});
    EXPECT_TRUE(isRefused());
}

// The request to log off is not answered, and the channel breaks meanwhile. The log-off has to be
// completed nevertheless, with the password erased and the login screen shown.
TEST_F(RegistrationTest, ALogOffEndsEverythingAlsoWithoutAnAnswer) {
    beRegistered();
    setSetting<eDATA_UNNAMEDSTAT>(0);
    ras->unregistration.beginLogOff();
    EXPECT_TRUE(ras->unregistration.awaitsUCF());
    loseChannel();
    pass(6s);
    ras->unregistration.finishLogOff(true);
    EXPECT_TRUE(dialogue.login);
    EXPECT_EQ(setting<eDATA_NVPHONEPSWD>(), "");
    // Nothing may be left in the scheduler. A remaining timer could repeat a request or begin a
    // new search for a user who has gone.
    EXPECT_EQ(scheduler.nextDue(), std::nullopt);
}

// The server may still hold the registration when its channel breaks, so the phone has to log off
// there with the identifier that it had. This is tried with and without TLS, and with a channel
// that failed or was closed.
TEST_F(RegistrationTest, LogsOffAtTheServerWhoseChannelHasJustBroken) {
    for (const bool overTls : {false, true})
        for (const bool isClosedByServer : {false, true}) {
            logIn();
            nextDiscovery();
            GatekeeperConfirm confirm = gcf();
            if (overTls)
                confirm.authenticationMode = Mechanism::tls;
            answer(confirm);
            ras->connections.onConnected();
            next<RegistrationRequest>();
            answer(rcf());
            openChannel();
            network.connected = false;
            if (isClosedByServer)
                ras->channel.CSChannelClosedByServer();
            else
                ras->channel.CSChannelFailed();
            // Within these seconds the phone may have begun a new search. Its messages are removed
            // so that the request to log off comes next.
            pass(2s);
            network.sent.clear();
            ras->unregistration.beginLogOff();
            EXPECT_EQ(next<UnregistrationRequest>().endpointIdentifier, u"phone");
            // The connection is gone, so even a registration made over TLS ends with a request to
            // the plain address.
            EXPECT_EQ(last.server, A);
            // A refusal ends the waiting just as a confirmation does, since nothing more can be
            // expected from the server.
            if (isClosedByServer)
                answer(UnregistrationReject{});
            else
                answer(UnregistrationConfirm{});
            EXPECT_FALSE(ras->unregistration.awaitsUCF());
        }
}

// The first message comes from a server with which the phone is not registered. The second is a
// refusal of a request that has already been confirmed. Neither may change anything or bring about
// a reply.
TEST_F(RegistrationTest, HearsNeitherAnotherServerNorASecondAnswer) {
    beRegistered();
    deliver(UnregistrationRequest{.requestSeqNum = 1}, B);
    answer(RegistrationReject{});
    EXPECT_TRUE(ras->isRegistered());
    EXPECT_THAT(network.sent, IsEmpty());
}

// An unregistration has to name this phone and come from its server's address and port. Each of
// the first two messages breaks one of these conditions; the third fulfils both.
TEST_F(RegistrationTest, IsNotSentAwayByAMessageForAnotherPhone) {
    beRegistered();
    const std::u16string own = ras->client.endpointId;
    deliver(UnregistrationRequest{.requestSeqNum = 1, .endpointIdentifier = u"other"}, A);
    deliver(UnregistrationRequest{.requestSeqNum = 1, .endpointIdentifier = own}, A, 40000);
    EXPECT_TRUE(ras->isRegistered());
    deliver(UnregistrationRequest{.requestSeqNum = 1, .endpointIdentifier = own}, A);
    EXPECT_FALSE(ras->isRegistered());
}

// An unregistration without an endpoint identifier might come from anybody. Instead of obeying,
// the phone sends a keep-alive and lets the answer of its server decide.
TEST_F(RegistrationTest, AsksItsServerWhetherAnUnregistrationThatProvesNothingIsMeant) {
    const UnregistrationRequest nameless{.requestSeqNum = 77, .reason = UnregRequestReason::securityDenial};
    beRegistered();
    // A hundred of them bring about one keep-alive at once, and one more after five seconds when
    // the first has been answered.
    for (int forged = 0; forged < 100; forged++)
        deliver(nameless, A);
    EXPECT_EQ(next<RegistrationRequest>().keepAlive, true);
    EXPECT_EQ(waited, 0);
    EXPECT_THAT(network.sent, IsEmpty()) << "a forger is not to have the phones besiege their server";
    answer(rcf());
    next<RegistrationRequest>();
    EXPECT_EQ(waited, 5) << "the server may have meant one of the later ones";
    answer(rcf());
    pass(1min);
    EXPECT_TRUE(ras->isRegistered());

    // This time the server no longer knows the registration. Its refusal proves that the message
    // was meant, so the phone confirms number 77 belatedly and then acts on the reason given
    // there.
    deliver(nameless, A);
    next<RegistrationRequest>();
    answer(RegistrationReject{.rejectReason = RegistrationRejectReason::fullRegistrationRequired});
    EXPECT_EQ(next<UnregistrationConfirm>().requestSeqNum, 77);
    pass(6s);
    EXPECT_TRUE(dialogue.login);
}

// With TLS, this includes a message that contains the phone's identifier, which anyone may have seen in its
// keep-alives.
TEST_F(RegistrationTest, BelievesNobodyBesideTls) {
    logIn();
    nextDiscovery();
    GatekeeperConfirm confirm = gcf();
    confirm.authenticationMode = Mechanism::tls;
    answer(confirm);
    ras->connections.onConnected();
    next<RegistrationRequest>();
    // Number and version fit the open request, so that the way by which the message comes is the
    // one thing that gives it away.
    const auto forge = [&](auto message) {
        message.requestSeqNum = lastNumber;
        message.protocolIdentifier = identifiers::h225Version5;
        deliver(message, A);
    };
    forge(RegistrationReject{.rejectReason = RegistrationRejectReason::securityDenial});
    EXPECT_EQ(setting<eDATA_NVPHONEXT>(), "201");
    answer(rcf());
    // Even with the right identifier, this makes the phone ask its server and does not end the
    // registration. The refusal that is then forged must not count as the server's answer.
    deliver(UnregistrationRequest{.requestSeqNum = 1, .endpointIdentifier = u"phone"}, A);
    next<RegistrationRequest>();
    forge(RegistrationReject{.rejectReason = RegistrationRejectReason::securityDenial});
    EXPECT_TRUE(ras->isRegistered());
    // Over the connection the identifier is not needed, and the phone obeys at once.
    deliver(UnregistrationRequest{.requestSeqNum = 1}, "TLS");
    EXPECT_FALSE(ras->isRegistered());
}

// Each input reaches a phone that waits for a response with this number. The test then runs until all that it has
// triggered has ended.
struct FuzzedRegistration : RegistrationBench {
    void TestBody() override {
        // Turns a message into the octets from which the inputs are made. Encoding has to succeed,
        // or the seed would be useless.
        const auto seed = [](const RasMessage& message) {
            std::vector<uint8_t> octets;
            EXPECT_EQ(asn1_encode_pdu(message, octets), stackSuccess);
            return std::string(octets.begin(), octets.end());
        };
        last.server = A;
        tts = true;
        // The optional parts are filled in so that the seeds contain them and the changed inputs
        // reach the code that reads them.
        alternates = {{{transport(B), u"1"}}};
        accepted.buttonInfo = {{nsd::ButtonModule::featureModule, 3, 6, {}, {}, "label", 1}};
        accepted.qosParameters = {{.layer2Tag = 0x8005, .dscp = 3, .l4PortRange = nsd::L4PortRange{1, 2}}};
        accepted.signalingChannelRecovery = {nsd::TcpKeepAlive{1, 2, 3}, 4, 5, 6};
        GatekeeperConfirm discovered = gcf();
        RegistrationConfirm registered = rcf();
        // These numbers fit the requests of a phone that has just started and logged in: 2 for the
        // discovery and 3 for the registration. With others the confirmations would be ignored,
        // and the later steps would not get past the discovery.
        discovered.requestSeqNum = 2;
        registered.requestSeqNum = 3;
        discovered.protocolIdentifier = registered.protocolIdentifier = identifiers::h225Version5;
        const std::vector<std::string> seeds{
            seed(discovered),
            seed(registered),
            seed(RequestInProgress{.requestSeqNum = 3, .delay = 9}),
            seed(RegistrationReject{3, identifiers::h225Version5, nsdOf(nsd::LoginDenied{})}),
            seed(UnregistrationRequest{.requestSeqNum = 9,
                                       .nonStandardData = nsdOf(nsd::LogoutRequest{true, 2009, ""})}),
            seed(UnregistrationRequest{.requestSeqNum = 9, .endpointIdentifier = u"phone"})};
        fuzz(seeds, 150, [&](std::string_view input) {
            start();
            logIn("");
            // Each input arrives three times: while the phone searches, after a proper
            // confirmation of the discovery and after one of the registration. In each state it
            // meets other code.
            for (const std::string_view step : {input, {seeds[0]}, input, {seeds[1]}, input})
                ras->onDatagram(address(A), RASGkInfo::rasPort(),
                                {reinterpret_cast<const uint8_t*>(step.data()), step.size()});
            // Lets timers and repetitions run that an input may have started, so that their
            // effects belong to this input and not to the next.
            pass(40s);
        });
    }
};

TEST(Fuzz, RasPort) {
    // Called directly and not through GoogleTest, so SetUp() and TearDown() are not run for it.
    // What the bench needs has to be done by its constructor and destructor.
    FuzzedRegistration().TestBody();
}

// --- Unregistration by the server ---

struct UrqCase {
    // Both the standard reason and the code may be absent; the first case of the table has
    // neither.
    std::optional<UnregRequestReason> reason;
    std::optional<uint16_t> code;
    const char* shown;
    // What the phone does once the call is over: send a new request within ten seconds, pause for
    // about twenty minutes, show the login screen, or restart.
    enum Outcome { REGISTERS, WAITS, ASKS, RESTARTS } outcome;
};

// The phone confirms an unregistration at once but carries it out only when the call has ended.
// Each case then checks the text on the screen and which of the four outcomes follows.
TEST_F(RegistrationTest, ObeysAnUnregistrationWhenTheCallIsOver) {
    using enum UnregRequestReason;
    const UrqCase cases[] = {
        {{}, {}, "Registering...|", UrqCase::REGISTERS},
        {reregistrationRequired, 2006, "2006: No voice path|", UrqCase::REGISTERS},
        {reregistrationRequired, 2007, "2007: No signaling|", UrqCase::REGISTERS},
        {reregistrationRequired, 2008, "Registering|", UrqCase::REGISTERS},
        {reregistrationRequired, 2009, "reason 1", UrqCase::WAITS},
        {reregistrationRequired, 2010, "2010: No signaling|", UrqCase::REGISTERS},
        {reregistrationRequired, 2011, "2011: No signaling|", UrqCase::REGISTERS},
        {reregistrationRequired, 2016, "reason 1", UrqCase::WAITS},
        {reregistrationRequired, 2017, "2017: No resources|", UrqCase::REGISTERS},
        {reregistrationRequired, 2029, "2029: System reset|", UrqCase::REGISTERS},
        {undefinedReason, 2032, "Rebooting|", UrqCase::REGISTERS},
        {ttlExpired, 2012, "2012: Expired TTL|", UrqCase::REGISTERS},
        {ttlExpired, 2013, "Reregistering:|Expired TTL", UrqCase::REGISTERS},
        {securityDenial, 2015, "2015: # to reset|", UrqCase::ASKS},
        {securityDenial, 2014, "Unregistering|# to reset", UrqCase::ASKS},
        {securityDenial, {}, "Unregistering|", UrqCase::ASKS},
        {undefinedReason, 2018, "2018: Ext released|", UrqCase::RESTARTS},
        {undefinedReason, 2033, "2033: Station reset|", UrqCase::RESTARTS},
        {maintenance, {}, "Resetting on URQ|", UrqCase::RESTARTS},
    };
    for (const UrqCase& urq : cases) {
        SCOPED_TRACE(urq.shown);
        beRegistered();
        // Clears what earlier cases have left, such as a restart, before the call begins.
        phone = {};
        phone.inCall = true;
        UnregistrationRequest request{.requestSeqNum = 77, .endpointIdentifier = u"phone", .reason = urq.reason};
        if (urq.code)
            request.nonStandardData = nsdOf(nsd::LogoutRequest{.reason = urq.code, .text = "why"});
        deliver(request, A);
        EXPECT_EQ(next<UnregistrationConfirm>().requestSeqNum, 77);
        // Ten minutes of the call pass without a trace: the channel stays up and the screen stays
        // empty.
        pass(10min);
        EXPECT_TRUE(network.connected && dialogue.status.empty());

        hangUp();
        pass(1s);
        EXPECT_EQ(dialogue.status, urq.shown);
        // Ten seconds after the call has ended, the four outcomes can be told apart.
        pass(9s);
        EXPECT_EQ(!network.sent.empty(), urq.outcome == UrqCase::REGISTERS);
        EXPECT_EQ(dialogue.login, urq.outcome == UrqCase::ASKS);
        EXPECT_EQ(phone.restarted, urq.outcome == UrqCase::RESTARTS);
        if (urq.outcome == UrqCase::WAITS) {
            nextDiscovery();
            // Ten seconds of the twenty minutes have passed, less the half second that it may take
            // to notice the end of the call, which makes 9.5 seconds.
            EXPECT_EQ(waited, attemptAfter(20min - 9500ms)) << "it has looked for the end of the call each half second";
            EXPECT_EQ(dialogue.status, urq.shown);
        }
        pass(1min);
        // Only a login screen can run out of time, and its minute is over by now. The exchange
        // sets the counter back to zero for the next case.
        EXPECT_EQ(std::exchange(dialogue.loginTimesOver, 0), urq.outcome == UrqCase::ASKS ? 1 : 0);
    }
}

// Code 2009 makes a phone wait when it comes for an ordinary user. When it comes for a guest, the
// phone returns to its owner, whose credentials were put aside.
TEST_F(RegistrationTest, GivesThePhoneBackWhenItsGuestHasGoneToHisOwn) {
    beRegistered();
    storeOwnerCredentials({"202", "1234"});
    setPhoneUser(PhoneUser::guest);
    const auto moved = nsdOf(nsd::LogoutRequest{.reason = 2009, .text = "moved"});
    deliver(UnregistrationRequest{.requestSeqNum = 1, .nonStandardData = moved, .endpointIdentifier = u"phone"}, A);
    pass(1s);
    EXPECT_EQ(phoneUser(), PhoneUser::owner);
    EXPECT_EQ(currentCredentials().extension, "202");
}

// The numbers of each module are mapped to places, and those outside its range are dropped. Number
// 7 of prinModule goes to place 0 of the phone, number 24 of featureModule to place 23, and number
// 16 of covgExpansionModule to place 24, which follows it.
TEST_F(RegistrationTest, PutsTheButtonsInTheirPlaces) {
    using enum nsd::ButtonModule;
    accepted.buttonInfo = {{prinModule, 6, 1},           {prinModule, 7, 2},          {prinModule, 31, 3},
                           {featureModule, 0, 4},        {featureModule, 24, 5},      {featureModule, 25, 6},
                           {covgExpansionModule, 16, 7}, {covgExpansionModule, 64, 8}};
    beRegistered();
    EXPECT_EQ(phone.buttons.phoneButtons()[0].type, 2);
    EXPECT_EQ(phone.buttons.moduleButtons()[23].type, 5);
    EXPECT_EQ(phone.buttons.moduleButtons()[24].type, 7);
    // Numbers 6 and 31 leave the count at one. The count of the modules is the last place used
    // plus one, so it is 25 although only a few of these places are filled.
    EXPECT_EQ(phone.buttons.phoneButtonCount(), 1U);
    EXPECT_EQ(phone.buttons.moduleButtonCount(), 25U);
}

TEST_F(RegistrationTest, HasABackupRestoredOnlyWhenTheServerNamesAnother) {
    // Static, because the handler captures nothing. It therefore outlives the test and is cleared
    // first, in case the test runs more than once.
    static std::vector<BackupFileEvent> told;
    told.clear();
    setCallServerBackupFile.bind([](const std::string&, BackupFileEvent event) { told.push_back(event); });
    accepted.backupFileName = "201.txt";
    beRegistered();
    processLoginInfoUpdate(asn1::TextAlternative{nsd::LoginInfoUpdate::backupFileName, "202.txt"}, *ras);
    // Unbound before the check, so that later tests do not call this handler.
    setCallServerBackupFile.bind(nullptr);
    EXPECT_THAT(told, ElementsAre(BackupFileEvent::AT_REGISTRATION, BackupFileEvent::CHANGED));
}

// The events are checked twice, to show that the server counts as reached when it confirms the
// discovery and not just when it registers the phone.
TEST_F(RegistrationTest, TellsTheVpnOfALoginAndOfEveryServerThatAnswers) {
    using enum RegistrationEvent;
    static std::vector<RegistrationEvent> told;
    told.clear();
    VPNNotifyRAS.bind([](RegistrationEvent event) { told.push_back(event); });
    logIn();
    nextDiscovery();
    confirmDiscovery();
    EXPECT_THAT(told, ElementsAre(LOGGING_IN, SERVER_REACHED));
    answer(rcf());
    VPNNotifyRAS.bind(nullptr);
    EXPECT_THAT(told, ElementsAre(LOGGING_IN, SERVER_REACHED, REGISTERED));
}

// The server splits its answer. After a part marked moreData the phone asks for the rest and names
// the last button that it has received, here 8; the buttons of the first part have to survive the
// second.
TEST_F(RegistrationTest, CollectsSwitchInformationOfSeveralParts) {
    using enum nsd::ButtonModule;
    const auto part = [&](nsd::RequestResult result, std::vector<nsd::ButtonRecord> records) {
        answer(NonStandardMessage{.nonStandardData = nsdOf(nsd::SwitchInfoResponse{result, std::move(records)})});
    };
    beRegistered();
    ras->switchInfo.requestSwitchInfo();
    next<NonStandardMessage>();
    part(nsd::RequestResult::moreData, {{prinModule, 8, 35}});
    const auto request = NsdMessage::contentOf<nsd::SwitchInfoRequest>(next<NonStandardMessage>().nonStandardData);
    EXPECT_EQ(std::get<nsd::LastButton>(request->requestType).lastButtonNumber, 8);
    part(nsd::RequestResult::requestComplete, {{featureModule, 2, 36}, {featureModule, 255, 37}});
    EXPECT_EQ(phone.buttons.phoneButtons()[1].type, 35);
    EXPECT_EQ(phone.buttons.moduleButtons()[1].type, 36);
    // Number 255 lies outside the module, so the count ends with button 2.
    EXPECT_EQ(phone.buttons.moduleButtonCount(), 2U);
}

// New values are stored at once, even during a call, but the sockets are marked with them only
// when the speech has ended.
TEST_F(RegistrationTest, MarksItsSocketsAnewWhenTheSpeechHasEnded) {
    beRegistered();
    phone.inCall = true;
    const std::vector<nsd::QoSParameterValue> qos{
        {.serviceChoice = nsd::ServiceChoice::signalling, .dscp = 24, .l4PortRange = nsd::L4PortRange{0, 0}},
        {.serviceChoice = nsd::ServiceChoice::audio, .layer2Tag = 0xD005, .dscp = 40}};
    processLoginInfoUpdate(qos, *ras);
    EXPECT_EQ(setting<eDATA_DSCPAUD>(), 40);
    EXPECT_EQ(setting<eDATA_DSCPSIG>(), 24);
    // A port range of 0 to 0 gives no range, so the highest signalling port does not become 0.
    EXPECT_EQ(setting<eDATA_NVHIGHSIGPORT>(), 6500);
    EXPECT_EQ(setting<eDATA_L2QAUD>(), 6) << "frames have no tags";
    EXPECT_THAT(network.events, IsEmpty());
    phone.inCall = false;
    ras->qos.onRtpSessionEnded();
    EXPECT_THAT(network.events, ElementsAre("mark", "mark"));
}

// --- The user of a USB drive ---

TEST_F(RegistrationTest, PutsAsideWhoHadThePhoneBeforeADriveThatIsThereAtTheStart) {
    // The field owner is the extension that has to be kept aside for the time after the drive is
    // removed.
    const struct {
        const char* text;
        bool loggedOff, guest;
        const char* owner;
    } cases[] = {
        {"a user", false, false, "202"},
        {"nobody: the last one has logged off", true, false, ""},
        {"a guest, whose host was put aside before", false, true, "201"},
    };
    usbHostPortFlag = true;
    usbLoginProfile.bind([] { return std::optional(UsbLoginProfile{"203", "1234"}); });
    for (const auto& before : cases) {
        SCOPED_TRACE(before.text);
        storeOwnerCredentials({"201", "1234"});
        storeCurrentCredentials(before.loggedOff ? Credentials{} : Credentials{"202", "1234"});
        // Stays set even in the case in which the user has logged off. It must not be taken for
        // somebody to whom the phone still belongs.
        setSetting<eDATA_NVPREVPHONEXT>("202");
        setSetting<eDATA_NVLOGOFF>(before.loggedOff);
        setPhoneUser(before.guest ? PhoneUser::guest : PhoneUser::owner);
        setSetting<eDATA_NVLOGINELSEWHERE>(1);  // the user is no longer logged in at another phone
        start();
        EXPECT_EQ(currentCredentials().extension, "203");
        // The note about a login elsewhere concerns the user before, and must not be shown to the
        // user of the drive.
        EXPECT_NE(dialogue.status, dialogue.reason(RAS_USER_LOGGED_IN));
        EXPECT_EQ(ownerCredentials().extension, before.owner);
    }
    // Both are global, and a later test would otherwise find a drive.
    usbLoginProfile.bind(nullptr);
    usbHostPortFlag = false;
}

TEST_F(RegistrationTest, GoesOnAfterAStartWithWhoeverMayStay) {
    // A guest stays if guests are allowed and he still has an extension; otherwise the owner gets
    // the phone back. After the user of a drive the owner returns too, while a visitor leaves the
    // phone without a user.
    const struct {
        PhoneUser last;
        const char* extension;
        bool takesGuests;
        const char* next;
    } cases[] = {
        {PhoneUser::guest, "202", true, "202"},     {PhoneUser::guest, "202", false, "201"},
        {PhoneUser::guest, "", true, "201"},  // the server has rejected the guest
        {PhoneUser::driveUser, "202", true, "201"}, {PhoneUser::visitor, "202", true, ""},
    };
    for (const auto& each : cases) {
        storeOwnerCredentials({"201", "1234"});
        storeCurrentCredentials({each.extension, "1234"});
        storePreviousCredentials({each.extension, "1234"});
        setPhoneUser(each.last);
        setSetting<eDATA_GUESTLOGINSTAT>(each.takesGuests);
        // The port is switched on for the start, but no drive offers a login.
        usbHostPortFlag = true;
        start();
        usbHostPortFlag = false;
        EXPECT_EQ(currentCredentials().extension, each.next) << &each - cases;
        // Only the first case goes on with 202, so this is also the only one that may still have a
        // guest.
        EXPECT_EQ(phoneUser() == PhoneUser::guest, currentCredentials().extension == "202");
    }
}

TEST_F(RegistrationTest, TriesTheServerOfADriveFirstAndThenThoseOfThePhone) {
    const std::string drives = "10.2.0.1";
    logIn();
    nextDiscovery();
    // Has to come before the login, so that the first question for 203 already goes to the server
    // of the drive.
    ras->search.switchTo(address(drives));
    logIn("203");
    EXPECT_EQ(nextDiscovery(), drives);
    confirmDiscovery();
    answer(rcf());
    openChannel();
    loseChannel();
    EXPECT_EQ(nextDiscovery(), drives) << "elsewhere his extension may be somebody else's";
    answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::terminalExcluded});
    EXPECT_EQ(nextDiscovery(), A) << "somebody else may have logged in while the drive is there";
}

// --- A visiting user ---

class Visitor : public RegistrationBench {
protected:
    // The servers and the kind of user are set before the login, which starts the search. Each
    // test therefore begins with a first question on its way to FAR.
    Visitor() {
        setServers(setting<eDATA_VUMCIPADD>(), {FAR, HOME});
        setPhoneUser(PhoneUser::visitor);
        logIn();
    }
    static inline const std::string FAR = "10.1.0.1", HOME = "10.2.0.1";
};

TEST_F(Visitor, RegistersWithTheServerThatKnowsHim) {
    EXPECT_EQ(nextDiscovery(), FAR);
    // Has the right number and version but comes from A, which was not asked. If it counted, the
    // search would end here and HOME would not be reached.
    GatekeeperConfirm forged = gcf();
    forged.requestSeqNum = lastNumber;
    forged.protocolIdentifier = identifiers::h225Version5;
    deliver(forged, A);
    answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::terminalExcluded});
    EXPECT_EQ(nextDiscovery(), HOME);
    // The delay is in milliseconds, so the question is repeated after eight seconds, and to the
    // same server.
    answer(RequestInProgress{.delay = 8000});
    EXPECT_EQ(nextDiscovery(), HOME);
    EXPECT_EQ(waited, 8);
    // The first confirmation shows merely that this server knows the visitor. The phone then
    // begins its ordinary discovery there, which is why it asks HOME a second time before it
    // registers.
    answer(gcf());
    EXPECT_EQ(nextDiscovery(), HOME);
    confirmDiscovery();
    answer(rcf());
    openChannel();
    loseChannel();
    EXPECT_EQ(nextDiscovery(), HOME) << "at the phone's own servers his extension may be somebody else's";
}

TEST_F(Visitor, LeavesTheNextUserTheServersOfThePhone) {
    // The question to FAR stays unanswered, so the search moves on to HOME after a while.
    nextDiscovery();
    EXPECT_EQ(nextDiscovery(), HOME);
    answer(gcf());
    EXPECT_EQ(nextDiscovery(), HOME);
    confirmDiscovery();
    answer(RegistrationReject{.rejectReason = RegistrationRejectReason::securityDenial});
    // The visitor's servers must not stay in use for somebody else, so the search for 202 begins
    // at the phone's own first server.
    logIn("202");
    EXPECT_EQ(nextDiscovery(), A);
}

TEST_F(Visitor, IsSentAwayByRefusalsAndNotBySilence) {
    // Lets the listed servers refuse and the others stay silent for the given time, then returns
    // the stored extension; an empty one means that the visitor has been dropped. The question is
    // taken in any case, so the inner loop comes to an end even when nobody answers.
    const auto searchWhileRefusedBy = [this](const std::vector<std::string>& refusing, Duration time) {
        for (const auto end = now + time; now < end; pass(1s))
            while (!network.sent.empty())
                if (std::ranges::count(refusing, nextDiscovery()))
                    answer(GatekeeperReject{.rejectReason = GatekeeperRejectReason::terminalExcluded});
        return setting<eDATA_NVPHONEXT>();
    };
    // Five minutes of silence prove nothing about the user, so he stays.
    EXPECT_EQ(searchWhileRefusedBy({}, 5min), "201");
    start();
    // With one refusal and one silent server he is kept for 70 seconds and dropped within the next
    // ten.
    EXPECT_EQ(searchWhileRefusedBy({FAR}, 70s), "201") << "his own server is the silent one";
    EXPECT_EQ(searchWhileRefusedBy({FAR}, 10s), "") << "it seems to be gone for good, and he to have mistyped";

    // The same extension is now marked as one that has worked. An hour in which FAR refuses and
    // HOME is silent no longer suffices to drop him.
    storePreviousCredentials({"201", "1234"});
    setPhoneUser(PhoneUser::visitor);
    logIn();
    EXPECT_EQ(searchWhileRefusedBy({FAR}, 1h), "201") << "he has worked here before";
    EXPECT_FALSE(phone.restarted);
    // When both servers refuse, even a login that has worked comes to an end, but between four and
    // eight minutes later and not at once.
    EXPECT_EQ(searchWhileRefusedBy({FAR, HOME}, 4min), "201");
    EXPECT_EQ(searchWhileRefusedBy({FAR, HOME}, 4min), "");
}

}  // namespace

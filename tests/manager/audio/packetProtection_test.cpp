/*
 * Checks that RTP packets protected by PacketProtection can be opened by libsrtp and the other way
 * round, and that damaged or repeated ones are refused. speech() builds the plain packet, keyFor()
 * makes key material and crypto contexts, and Sender and Receiver pass packets through protect and
 * unprotect. Both keep their place in the stream between calls, so the order of calls is part of
 * what is tested. The last tests count sequence gaps and feed altered packets along the same path.
 */
#include "manager/audio/audio/session/packetProtection.h"

#include <gtest/gtest.h>
#include <srtp2/srtp.h>

#include <numeric>

#include "manager/audio/audio/mediaMessages.h"
#include "manager/audio/audio/session/streamStatistics.h"
#include "manager/encryption/cryptoContexts.h"
#include "platform/octets/octetWriter.h"
#include "tests/support/fuzz.h"

namespace {

using Octets = std::vector<uint8_t>;
constexpr uint32_t SSRC = 0x11223344;
constexpr uint8_t ENCRYPTED_TYPE = 108;

// The text depends on the sequence number, so packets that were mixed up or wrongly decrypted do
// not compare equal. With the extension, 0x91 announces one contributing source and a header
// extension, which makes the header 24 octets long instead of 12.
Octets speech(uint16_t sequence, uint8_t type = 0, bool withExtension = false) {
    OctetWriter packet;
    packet.u8(withExtension ? 0x91 : 0x80).u8(type).u16(sequence).u32(160 + 160 * sequence).u32(SSRC);
    if (withExtension)
        packet.u32(77).u16(0x1234).u16(1).u32(0xAABBCCDD);
    return packet.text(std::string(160, 'a' + sequence % 26)).take();
}

// Key and salt together form the run 1, 2, 3 and so on that LibSrtp also uses, so both sides
// derive the same session keys. The result carries the id by which tests find the SRTP context
// again.
MediaCryptoParams keyFor(uint32_t suite, StreamDirection direction, uint32_t sessionBits = 0) {
    MediaCryptoParams crypto{suite, ENCRYPTED_TYPE, SRTP_KEY_LENGTH, {}, SRTP_SALT_LENGTH};
    std::iota(crypto.key.begin(), crypto.key.end(), 1);
    std::iota(crypto.salt.begin(), crypto.salt.end(), 1 + SRTP_KEY_LENGTH);
    CreateCryptoContexts(crypto, direction, IPv6Bytes{1}, 4000, 4001, sessionBits);
    return crypto;
}

// Returns an empty packet if it is dropped.
Octets through(PacketProtection& protection, decltype(&PacketProtection::protect) step, OctetView octets) {
    // The step works in place on this slot, so the result is read from here and not from the
    // octets given. A packet whose header cannot be read, or which the slot refuses, does not
    // reach the step.
    AudioPacketSlot packet;
    const auto header = readRtpHeader(octets);
    const bool passed = header && packet.assign(octets) && (protection.*step)(packet, *header);
    return passed ? Octets(packet.view().begin(), packet.view().end()) : Octets();
}

struct Sender : PacketProtection {
    using PacketProtection::PacketProtection;
    Octets operator()(OctetView octets) { return through(*this, &PacketProtection::protect, octets); }
};

struct Receiver : PacketProtection {
    using PacketProtection::PacketProtection;
    Octets operator()(OctetView octets) { return through(*this, &PacketProtection::unprotect, octets); }
};

struct Suite {
    uint32_t number, sessionBits;
    void (*policy)(srtp_crypto_policy_t*);
};
// Pairs the phone's settings with the libsrtp policy that must understand them. The last two rows
// share a policy because authentication can be turned off by the suite or by the session bit.
const Suite SUITES[] = {
    {SUITE_SRTP_80, 0, srtp_crypto_policy_set_rtp_default},
    {SUITE_SRTP_32, 0, srtp_crypto_policy_set_aes_cm_128_hmac_sha1_32},
    {SUITE_SRTP_80_UNAUTHENTICATED, 0, srtp_crypto_policy_set_aes_cm_128_null_auth},
    {SUITE_SRTP_80, SRTP_UNAUTHENTICATED, srtp_crypto_policy_set_aes_cm_128_null_auth},
};

class LibSrtp {
public:
    // The wildcard SSRC type lets one session serve any source, but in the given direction only.
    // The key buffer may be local because srtp_create derives its session keys from it before it
    // returns.
    LibSrtp(const Suite& suite, srtp_ssrc_type_t direction) {
        // srtp_init must come before the first srtp_create; the static makes it run once, however
        // many sessions are built.
        [[maybe_unused]] static const auto once = srtp_init();
        uint8_t keyAndSalt[SRTP_KEY_LENGTH + SRTP_SALT_LENGTH];
        std::iota(std::begin(keyAndSalt), std::end(keyAndSalt), 1);
        srtp_policy_t policy{};
        suite.policy(&policy.rtp);
        srtp_crypto_policy_set_rtcp_default(&policy.rtcp);
        policy.ssrc.type = direction;
        policy.key = keyAndSalt;
        EXPECT_EQ(srtp_create(&m_session, &policy), srtp_err_status_ok);
    }
    ~LibSrtp() { srtp_dealloc(m_session); }

    // Protecting may append a tag, so the packet is enlarged first and then cut to the length the
    // library reports. With the default policy 172 octets become 182, and unprotecting brings them
    // back to 172. An error leaves an empty packet.
    Octets apply(decltype(&srtp_protect) step, Octets packet) {
        int length = packet.size();
        packet.resize(length + SRTP_MAX_TRAILER_LEN);
        packet.resize(step(m_session, packet.data(), &length) == srtp_err_status_ok ? length : 0);
        return packet;
    }

private:
    srtp_t m_session = nullptr;
};

constexpr uint16_t BEFORE_ROLL_OVER = 65532;
// Packet 4 overtakes 2 and 3, so 65534 and 65535 arrive after 0 has begun the next round. They
// must still be opened with the earlier roll-over count, while 0 and 1 need the later one.
constexpr size_t ARRIVALS[] = {0, 1, 4, 2, 5, 3, 7, 6};  // the fifth packet has sequence number 0

TEST(PacketProtection, IsUnderstoodByLibsrtpAcrossTheRollOverAndOutOfOrder) {
    for (const Suite& suite : SUITES) {
        Sender phone(keyFor(suite.number, StreamDirection::TRANSMIT, suite.sessionBits));
        LibSrtp farEnd(suite, ssrc_any_inbound);
        std::vector<Octets> sent;
        // Packets are protected in their proper order and shuffled only on arrival. speech() takes
        // 16 bits, so 65532 + 4 becomes 0 there.
        for (size_t n = 0; n < std::size(ARRIVALS); ++n)
            sent.push_back(phone(speech(BEFORE_ROLL_OVER + n)));
        for (const size_t n : ARRIVALS)
            EXPECT_EQ(farEnd.apply(srtp_unprotect, sent[n]), speech(BEFORE_ROLL_OVER + n)) << suite.number << " " << n;
    }
}

TEST(PacketProtection, UnderstandsLibsrtpAcrossTheRollOverAndOutOfOrder) {
    for (const Suite& suite : SUITES) {
        Receiver phone(keyFor(suite.number, StreamDirection::RECEIVE, suite.sessionBits));
        LibSrtp farEnd(suite, ssrc_any_outbound);
        // Odd packets have the longer header, so decryption must begin after 24 octets in these
        // and after 12 in the others.
        const auto spoken = [](size_t n) { return speech(BEFORE_ROLL_OVER + n, 0, n % 2); };
        std::vector<Octets> sent;
        for (size_t n = 0; n < std::size(ARRIVALS); ++n)
            sent.push_back(farEnd.apply(srtp_protect, spoken(n)));
        for (const size_t n : ARRIVALS)
            EXPECT_EQ(phone(sent[n]), spoken(n)) << suite.number << " " << n;
    }
}

TEST(PacketProtection, FindsAStreamWhoseFirstPacketsWereLostBeforeTheRollOver) {
    Sender sender(keyFor(SUITE_SRTP_80, StreamDirection::TRANSMIT));
    Receiver receiver(keyFor(SUITE_SRTP_80, StreamDirection::RECEIVE));
    // The receiver is not given this packet. The first one it sees has sequence number 0 but index
    // 65536 at the sender, and since the packet does not carry the roll-over count, the receiver
    // has to find the 1 itself.
    sender(speech(65535));
    for (const int sequence : {0, 1})
        EXPECT_EQ(receiver(sender(speech(sequence))), speech(sequence));
}

TEST(PacketProtection, TakesAStreamUpAgainAfterManyRollOvers) {
    for (const uint32_t suite : {SUITE_SRTP_80, SUITE_SRTP_80_UNAUTHENTICATED, SUITE_AES}) {
        // The stream goes on at index 4 * 65536 + 40000 = 302144, which is 40536 beyond this
        // place. Sequence number 40000 in the old round would be only 25000 behind it, so choosing
        // the nearest index would give the wrong count of 3.
        const PacketPosition leftAt{SSRC, 3 * 65536 + 65000};
        const auto key = [suite](StreamDirection direction) { return keyFor(suite, direction); };
        const MediaCryptoParams sendKey = key(StreamDirection::TRANSMIT);
        Sender farEnd(sendKey, leftAt);
        // The lock lasts for the whole if statement, because the context may be changed only while
        // it is held. Setting the context to 39999 in round 4 makes 40000 the next packet in order
        // for the sender.
        if (const CryptoContextLock lock;
            CryptoContext* context = crypto_context_find_by_id(lock, sendKey.srtpCryptoCtxId))
            std::tie(context->packetsSecured, context->rollOverCounter, context->sequenceNumber) =
                std::tuple(1, 4, 39999);
        Receiver phone(key(StreamDirection::RECEIVE), leftAt);
        for (const int sequence : {40000, 40001})
            EXPECT_EQ(phone(farEnd(speech(sequence, ENCRYPTED_TYPE))), speech(sequence, ENCRYPTED_TYPE)) << suite;
        EXPECT_EQ(phone.position()->index, 4 * 65536 + 40001) << suite;
    }
}

TEST(PacketProtection, DropsWhatIsForgedReplayedOrCutAndGoesOn) {
    Sender sender(keyFor(SUITE_SRTP_80, StreamDirection::TRANSMIT));
    Receiver receiver(keyFor(SUITE_SRTP_80, StreamDirection::RECEIVE));
    const Octets first = sender(speech(7)), second = sender(speech(8));
    ASSERT_EQ(receiver(first), speech(7));

    EXPECT_EQ(receiver(first), Octets()) << "replayed";
    EXPECT_EQ(receiver(speech(8)), Octets()) << "in the clear";
    // Each octet is altered once and each shorter length tried once, so header, speech and tag are
    // all covered. Altering octet 2 turns sequence number 8 into 0x4008, or 16392.
    for (size_t place = 0; place < second.size(); ++place) {
        Octets forged = second;
        forged[place] ^= 0x40;
        EXPECT_EQ(receiver(forged), Octets()) << "forged at " << place;
        EXPECT_EQ(receiver(OctetView(second).first(place)), Octets()) << "cut at " << place;
    }
    // The genuine packet must still pass. Had a refused one such as 16392 been recorded as
    // received, 8 would now look far too old.
    EXPECT_EQ(receiver(second), speech(8));
}

TEST(PacketProtection, NeverPassesInTheClearWhatShouldBeEncrypted) {
    // The key length is spoilt only after the contexts have been made, so it is the Sender that
    // has to notice it and drop the packet.
    MediaCryptoParams shortKey = keyFor(SUITE_AES, StreamDirection::TRANSMIT);
    shortKey.keyLength = 8;
    EXPECT_EQ(Sender(shortKey)(speech(1, ENCRYPTED_TYPE)), Octets());

    const MediaCryptoParams srtp = keyFor(SUITE_SRTP_80, StreamDirection::TRANSMIT);
    Sender sender(srtp);
    // The sender already exists when its context goes, whereas the Receiver below is built
    // afterwards; both must drop. The temporary lock is released at the end of this statement,
    // before either is used.
    crypto_context_delete_by_id(CryptoContextLock(), srtp.srtpCryptoCtxId);
    EXPECT_EQ(sender(speech(1)), Octets());
    EXPECT_EQ(Receiver(srtp)(speech(1)), Octets());
}

TEST(PacketProtection, EncryptsWithAesAloneUnderItsPayloadType) {
    Sender sender(keyFor(SUITE_AES, StreamDirection::TRANSMIT));
    Receiver receiver(keyFor(SUITE_AES, StreamDirection::RECEIVE));
    for (const int sequence : {65535, 0}) {
        const Octets spoken = speech(sequence, ENCRYPTED_TYPE), sent = sender(spoken);
        EXPECT_NE(sent, spoken);
        EXPECT_EQ(receiver(sent), spoken);
    }
    // Payload type 13 is not the encrypted one, so the packet comes through unchanged.
    EXPECT_EQ(receiver(speech(1, 13)), speech(1, 13));
}

TEST(StreamStatistics, CountsGapsAndLatePacketsAcrossTheRollOver) {
    StreamStatistics statistics(*findAudioFormat(CodecFormat::g711MuLaw, 20), 0);
    // After 65535 the next number due is 0, so 3 is a jump of 3. Then 4 is due, so 1 is a fall of
    // 3. The late packet does not change what is due, and the final 4 counts as in order.
    for (const uint16_t sequence : {65534, 65535, 3, 1, 4})
        statistics.countReceived({.sequence = sequence, .ssrc = SSRC}, 160);
    const AudioStats stats = statistics.read();
    // Counted across the roll-over, the highest number is 65540 and the first 65534.
    EXPECT_EQ(stats.RTPHighSeqRec - stats.RTPFirstSeqRec, 6u);
    EXPECT_EQ(std::tuple(stats.RTPSeqJumpInstances, stats.RTPLargestSeqJump), std::tuple(1u, 3u));
    EXPECT_EQ(std::tuple(stats.RTPSeqFallInstances, stats.RTPLargestSeqFall), std::tuple(1u, 3u));
    // Reading starts a new interval for the largest jump, so a second read finds 0.
    EXPECT_EQ(statistics.read().RTPLargestSeqJump, 0u);

    statistics.countReceived({.sequence = 9, .ssrc = SSRC + 1}, 160);
    EXPECT_EQ(statistics.read().NumFramesReceived, 1u);
}

TEST(Fuzz, ReceivedRtp) {
    Sender sender(keyFor(SUITE_SRTP_80, StreamDirection::TRANSMIT));
    std::vector<std::string> seeds;
    for (const Octets& packet : {speech(1), speech(2, ENCRYPTED_TYPE, true), sender(speech(3, 0, true))})
        seeds.emplace_back(textOf(packet));
    for (const uint32_t suite : {SUITE_NONE, SUITE_AES, SUITE_SRTP_80, SUITE_SRTP_80_UNAUTHENTICATED}) {
        Receiver receiver(keyFor(suite, StreamDirection::RECEIVE));
        StreamStatistics statistics(*findAudioFormat(CodecFormat::g711MuLaw, 20), 0);
        // Receiver and statistics live through all rounds of a suite, so that whatever state a
        // damaged packet leaves behind meets the next one.
        fuzz(seeds, 5000, [&](std::string_view datagram) {
            const Octets opened = receiver(octetsOf(datagram));
            if (const auto header = readRtpHeader(opened))
                statistics.countReceived(*header, opened.size() - header->length);
            // With authentication, the third seed is the only packet made with the right key, so
            // nothing but its plain form may come out.
            EXPECT_TRUE(suite != SUITE_SRTP_80 || opened.empty() || opened == speech(3, 0, true));
        });
    }
}

}  // namespace

/*
 * Checks the bookkeeping behind SRTP: which packets a context takes as new, and which contexts a
 * call gets. The replay tests drive one context through a fixed series of packet indexes, where
 * each step depends on those before it. The other tests create contexts from media parameters and
 * look them up again by ID, address, port or SSRC under a lock. Those contexts outlive the
 * parameters that made them, so the fixture records their IDs and deletes them after the test.
 */
#include "manager/encryption/cryptoContexts.h"

#include <gtest/gtest.h>

#include "manager/encryption/createCryptoContexts.h"

namespace {
TEST(ReplayWindow, TellsOldNewAndRepeatedPackets) {
    CryptoContext context(1, {});
    // The index is the roll-over counter times 65536 plus the sequence number: 0x103E8 is 65536 +
    // 1000, so 1 and 1000.
    ASSERT_EQ(context.CheckReplayWindow(0x103E8, true), ReplayResult::ACCEPT);
    EXPECT_EQ(context.rollOverCounter, 1u);
    EXPECT_EQ(context.sequenceNumber, 1000u);

    struct Case {
        uint64_t index;
        bool update;
        ReplayResult expected;
    };
    // The order matters. With the newest packet at 1000, the window of 64 reaches back to 937, and
    // 936 is too old. A check without update does not mark the packet, so 937 is accepted twice
    // and is a duplicate only the third time. Late packets fill gaps but do not move the window
    // back, so the sequence number ends at 2000.
    for (const Case& packet : {
             Case{0x103E8, true, ReplayResult::DUPLICATE},
             Case{0x103E8 - 63, false, ReplayResult::ACCEPT},
             Case{0x103E8 - 63, true, ReplayResult::ACCEPT},
             Case{0x103E8 - 63, true, ReplayResult::DUPLICATE},
             Case{0x103E8 - 64, true, ReplayResult::TOO_OLD},
             Case{0x103E8 + 33, true, ReplayResult::ACCEPT},    // 33 ahead: shifts across a word boundary
             Case{0x103E8, true, ReplayResult::DUPLICATE},      //
             Case{0x103E8 + 1, true, ReplayResult::ACCEPT},     // late, but within the window
             Case{0x103E8 + 1000, true, ReplayResult::ACCEPT},  // far ahead: the window is empty again
             Case{0x103E8 + 999, true, ReplayResult::ACCEPT},   //
             Case{0x103E8 + 1000, true, ReplayResult::DUPLICATE},
         })
        EXPECT_EQ(context.CheckReplayWindow(packet.index, packet.update), packet.expected) << packet.index;
    EXPECT_EQ(context.duplicatePackets, 4u);
    EXPECT_EQ(context.oldPackets, 1u);
    EXPECT_EQ(context.sequenceNumber, 2000u);
}

// 30 and 66 are not multiples of four and fall back to 64, as 0 does. 32 and 100 are kept.
TEST(ReplayWindow, TakesOnlyMultiplesOfFour) {
    for (const auto& [asked, size] : {std::pair{0u, 64u}, {30u, 64u}, {66u, 64u}, {32u, 32u}, {100u, 100u}})
        EXPECT_EQ(ReplayWindow(asked).size(), size);
}

class CryptoContexts : public testing::Test {
protected:
    void TearDown() override {
        // The list can include contexts that a later call has replaced or the test has deleted.
        for (uint32_t id : made)
            crypto_context_delete_by_id(CryptoContextLock(), id);
    }

    // Returns the SRTP context and the SRTCP context that belongs to it.
    std::pair<CryptoContextParameters, CryptoContextParameters> make(uint32_t profile, uint32_t sessionBits,
                                                                     StreamDirection direction) {
        media.encryptAlgorithmId = profile;
        CreateCryptoContexts(media, direction, FAR_END, 5000, 5001, sessionBits);
        // The lock is held while the pointers are in use. The caller gets copies of the stream
        // parameters, which stay valid after the lock is released.
        CryptoContextLock lock;
        const CryptoContext* srtp = crypto_context_find_by_id(lock, media.srtpCryptoCtxId);
        const CryptoContext* srtcp = srtp ? crypto_context_find_by_id(lock, srtp->partnerId) : nullptr;
        if (!srtcp)
            throw std::runtime_error("no pair of contexts");
        EXPECT_EQ(srtcp->partnerId, srtp->id);
        // The SRTP ID comes before the SRTCP ID, and tests rely on this order when they index the
        // list.
        made.insert(made.end(), {srtp->id, srtcp->id});
        return {srtp->stream, srtcp->stream};
    }

    static constexpr uint32_t FAR_END = 0xC0A80102;
    MediaCryptoParams media;
    std::vector<uint32_t> made;
};

TEST_F(CryptoContexts, FollowTheMediaProfileAndTheSessionBits) {
    struct Case {
        uint32_t profile, sessionBits;
        SrtpEncryption srtp;
        SrtpAuthentication authentication;
        uint32_t srtpTag;
        SrtpEncryption srtcp;
        uint32_t srtcpTag;
    };
    constexpr auto AES = SrtpEncryption::AES128CTR;
    constexpr auto PLAIN = SrtpEncryption::NONE;
    constexpr auto HMAC = SrtpAuthentication::HMAC_SHA1;
    // A session bit switches off one protection and leaves the rest: profile 3 with
    // SRTP_UNENCRYPTED still encrypts SRTCP. A short or absent SRTP tag does not shorten the SRTCP
    // tag in profiles 3 to 8, so profile 4 has 4 bytes for SRTP and 10 for SRTCP. Profile 6 keeps
    // HMAC as its algorithm although its SRTP tag has no bytes.
    for (const Case& call : {
             Case{3, 0, AES, HMAC, 10, AES, 10},
             Case{4, SRTCP_UNENCRYPTED, AES, HMAC, 4, PLAIN, 10},
             Case{5, SRTP_UNAUTHENTICATED, AES, SrtpAuthentication::NONE, 0, AES, 10},
             Case{6, 0, AES, HMAC, 0, AES, 10},
             Case{7, 0, PLAIN, HMAC, 10, PLAIN, 10},
             Case{10, 0, PLAIN, HMAC, 0, PLAIN, 0},
             Case{3, SRTP_UNENCRYPTED, PLAIN, HMAC, 10, AES, 10},
             Case{8, 0, PLAIN, HMAC, 4, PLAIN, 10},
             Case{9, 0, PLAIN, HMAC, 0, PLAIN, 0},
         }) {
        SCOPED_TRACE(testing::Message() << "profile " << call.profile << ", bits " << call.sessionBits);
        const auto [srtp, srtcp] = make(call.profile, call.sessionBits, StreamDirection::TRANSMIT);
        EXPECT_EQ(srtp.encryption, call.srtp);
        EXPECT_EQ(srtp.authentication, call.authentication);
        EXPECT_EQ(srtp.tagLength, call.srtpTag);
        // The result is also written back into the media parameters, not only into the contexts.
        EXPECT_EQ(media.authAlgorithmId, static_cast<uint32_t>(call.authentication));
        EXPECT_EQ(media.authTagLength, call.srtpTag);
        EXPECT_EQ(srtcp.protocol, SrtpProtocol::SRTCP);
        EXPECT_EQ(srtcp.encryption, call.srtcp);
        EXPECT_EQ(srtcp.tagLength, call.srtcpTag);
    }
    for (const uint32_t profile : {0u, 2u, 11u}) {
        // Fresh parameters and another port keep the pairs made above from hiding a context
        // created by mistake.
        MediaCryptoParams other;
        other.encryptAlgorithmId = profile;
        CreateCryptoContexts(other, StreamDirection::TRANSMIT, FAR_END, 6000, 6001, 0);
        EXPECT_EQ(other.srtpCryptoCtxId, 0u) << profile;
        EXPECT_EQ(crypto_context_find_by_ip_port(CryptoContextLock(), FAR_END, 6000), nullptr);
    }
}

TEST_F(CryptoContexts, ANewCallReplacesTheOneAtTheSameAddress) {
    make(3, 0, StreamDirection::TRANSMIT);
    make(3, 0, StreamDirection::RECEIVE);
    // Copied because the next call adds to the list. Entries 0 and 1 are the transmit pair, 2 and
    // 3 the receive pair.
    const std::vector<uint32_t> first = made;
    make(4, 0, StreamDirection::TRANSMIT);

    CryptoContextLock lock;
    EXPECT_EQ(crypto_context_find_by_id(lock, first[0]), nullptr);
    EXPECT_EQ(crypto_context_find_by_id(lock, first[1]), nullptr);
    ASSERT_NE(crypto_context_find_by_src_ip(lock, FAR_END, 5000), nullptr) << "the other direction stays";
    EXPECT_EQ(crypto_context_find_by_src_ip(lock, FAR_END, 5000)->id, first[2]);

    // This lookup finds the transmit context, while the one by source address above finds the
    // receive context.
    CryptoContext* context = crypto_context_find_by_ip_port(lock, FAR_END, 5000);
    ASSERT_NE(context, nullptr);
    // The mapped form is the same IPv4 address. The fd00 address shares only its last 32 bits and
    // must not match.
    EXPECT_EQ(crypto_context_find_by_ip6_port(lock, parseIPv6("::ffff:192.168.1.2").value(), 5000), context);
    EXPECT_EQ(crypto_context_find_by_ip6_port(lock, parseIPv6("fd00::192.168.1.2").value(), 5000), nullptr);
    context->stream.ssrc = 77;
    EXPECT_EQ(crypto_context_find_by_ssrc_ip_port(lock, 77, FAR_END, 5000), context);
    EXPECT_EQ(crypto_context_find_by_ssrc_ip_port(lock, 78, FAR_END, 5000), nullptr);
    // The pointer must not be used after this.
    EXPECT_EQ(crypto_context_delete(lock, context), 0);
    EXPECT_EQ(crypto_context_delete(lock, nullptr), -1);
}
}  // namespace

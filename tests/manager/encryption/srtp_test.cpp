// Tests the phone's SRTP against libsrtp in both directions.
#include <gtest/gtest.h>

#include "manager/encryption/aes128CtrAlgorithm.h"
#include "manager/encryption/cryptoContext.h"
#include "manager/encryption/srtpHmacSha1Algorithm.h"
#include "tests/manager/encryption/srtpPeer.h"

namespace {
// One end of a stream as the phone runs it: a cipher and an authenticater, both keyed from the
// same master key and salt. It keeps no packet counter, so the caller passes the full index with
// each call, that is the roll-over counter times 65536 plus the sequence number.
class PhoneStream {
public:
    explicit PhoneStream(size_t tagLength, SrtpProtocol protocol = SrtpProtocol::SRTP) : m_tagLength(tagLength) {
        EXPECT_EQ(m_cipher.setKey(MASTER_KEY, MASTER_SALT, protocol), 0);
        EXPECT_EQ(m_authenticater.setKey(MASTER_KEY, MASTER_SALT, protocol, tagLength), 0);
    }

    // Encrypts in place behind the RTP header, which stays readable, and only then signs, so that
    // the tag covers the encrypted payload and a receiver can check it before decrypting.
    void protect(Packet& packet, uint64_t index) {
        const std::span<uint8_t> payload = std::span(packet).subspan(RTP_HEADER);
        EXPECT_EQ(m_cipher.Encrypt(payload.data(), {SSRC, index, payload}), 0);
        sign(packet, index);
    }

    // Checks the tag first, so a refused packet is left as it came, tag included. The tag is cut
    // off before the payload is taken, or it would be decrypted as if it were media.
    bool unprotect(Packet& packet, uint64_t index) {
        if (!genuine(packet, index))
            return false;
        packet.resize(packet.size() - m_tagLength);
        const std::span<uint8_t> payload = std::span(packet).subspan(RTP_HEADER);
        return m_cipher.Decrypt(payload.data(), {SSRC, index, payload}) == 0;
    }

    void sign(Packet& packet, uint64_t index) {
        // The length of the message has to be kept before the packet grows. The resize may move
        // the bytes, so the pointer and the span are taken after it, and the span leaves out the
        // room for the tag.
        const size_t length = packet.size();
        packet.resize(length + m_tagLength);
        EXPECT_EQ(m_authenticater.tag(packet.data(), {SSRC, index, std::span(packet).first(length)}), 0);
    }

    // Takes the packet with its tag still attached and changes nothing in it.
    bool genuine(const Packet& packet, uint64_t index) {
        return m_authenticater.AuthVerify({SSRC, index, packet}) == 0;
    }

private:
    size_t m_tagLength;
    AES128CTRAlgorithm m_cipher;
    SRTPHMACSHA1Algorithm m_authenticater;
};

class SrtpTagLength : public testing::TestWithParam<size_t> {};
// Tag lengths in bytes, the 80 and 32 bit tags of SRTP.
INSTANTIATE_TEST_SUITE_P(Srtp, SrtpTagLength, testing::Values(10, 4));

TEST_P(SrtpTagLength, BothSidesOpenEachOthersPacketsAcrossTheRollOver) {
    PhoneStream phone(GetParam());
    // One peer opens what the phone sends and the other makes what the phone receives, so the two
    // directions share no libsrtp state.
    SrtpPeer receiver(GetParam());
    SrtpPeer sender(GetParam());
    CryptoContext context(1, {});
    // The sequence number is the low 16 bits of the index: 65535 is followed by 65536, which is
    // sent as 0 with a roll-over counter of 1. Both sides have to notice this without being told
    // in the packet.
    for (uint64_t index = 65500; index < 65600; ++index) {
        const Packet plain = rtpPacket(static_cast<uint16_t>(index));

        Packet sent = plain;
        phone.protect(sent, index);
        // The peer decrypts in place, so the replay needs its own copy of the protected packet.
        Packet replayed = sent;
        ASSERT_EQ(receiver.unprotect(sent), srtp_err_status_ok) << index;
        EXPECT_EQ(sent, plain);
        EXPECT_EQ(receiver.unprotect(replayed), srtp_err_status_replay_fail);

        Packet received = plain;
        ASSERT_EQ(sender.protect(received), srtp_err_status_ok);
        // Only the length of the plain packet is compared, as the tag alone would make the two
        // differ even if nothing were encrypted.
        EXPECT_NE(Packet(received.begin(), received.begin() + plain.size()), plain);
        // With false the window is only asked, with true the index is also recorded. Recording
        // waits until the tag has been verified, so that a forged packet cannot use up the index
        // of a real one.
        ASSERT_EQ(context.CheckReplayWindow(index, false), ReplayResult::ACCEPT);
        ASSERT_TRUE(phone.unprotect(received, index)) << index;
        EXPECT_EQ(received, plain);
        ASSERT_EQ(context.CheckReplayWindow(index, true), ReplayResult::ACCEPT);
        EXPECT_EQ(context.CheckReplayWindow(index, false), ReplayResult::DUPLICATE);
    }
}

TEST_P(SrtpTagLength, AForgedPacketIsNotGenuine) {
    PhoneStream phone(GetParam());
    Packet packet = rtpPacket(7);
    phone.protect(packet, 7);
    // 7 + 65536 has the same sequence number 7, so only the roll-over counter differs.
    EXPECT_FALSE(phone.genuine(packet, 7 + 65536)) << "wrong roll-over counter";
    // One byte each of the header, the encrypted payload and the tag. The second XOR restores the
    // byte, so each round tests a single change and the last check sees the packet as it was
    // signed.
    for (const size_t byte : {size_t{0}, RTP_HEADER, packet.size() - 1}) {
        packet[byte] ^= 1;
        EXPECT_FALSE(phone.genuine(packet, 7)) << byte;
        packet[byte] ^= 1;
    }
    EXPECT_TRUE(phone.genuine(packet, 7));
}

TEST(Srtcp, TheTagIsThatOfTheStandard) {
    Packet packet = rtcpPacket();
    // Authentication without encryption, so that this test depends on the authentication key
    // alone.
    SrtpPeer sender(10, sec_serv_auth);
    ASSERT_EQ(sender.protectControl(packet), srtp_err_status_ok);
    PhoneStream phone(10, SrtpProtocol::SRTCP);
    EXPECT_TRUE(phone.genuine(packet, 1));

    Packet sent = rtcpPacket();
    // The index goes in before signing because the tag covers it too. The peer removes both again.
    sent.insert(sent.end(), {0, 0, 0, 7});  // the SRTCP index, with the encryption flag cleared
    phone.sign(sent, 7);
    ASSERT_EQ(SrtpPeer(10, sec_serv_auth).unprotectControl(sent), srtp_err_status_ok);
    EXPECT_EQ(sent, rtcpPacket());
}

// The expected values were computed with the openssl command. The key derivation labels for SRTCP are shifted by 16
// bits compared with the standard.
TEST(Srtcp, TheCipherUsesTheKeysOfThePhonesInService) {
    AES128CTRAlgorithm cipher;
    ASSERT_EQ(cipher.setKey(MASTER_KEY, MASTER_SALT, SrtpProtocol::SRTCP), 0);
    Packet packet = rtcpPacket();
    const std::span<uint8_t> secret = std::span(packet).subspan(RTCP_HEADER);
    ASSERT_EQ(cipher.Encrypt(secret.data(), {SSRC, 1, secret}), 0);
    // No other test here would notice a change of the SRTCP cipher keys, as the exchange with
    // libsrtp above is not encrypted.
    EXPECT_EQ(Packet(secret.begin(), secret.end()),
              (Packet{0xc8, 0x7b, 0x35, 0xdf, 0x49, 0x68, 0x8c, 0xe1, 0xa2, 0xcc, 0x1f, 0x8a}));
}

TEST(SrtpKeys, WrongLengthsAreRefusedAndTheFormerKeyStays) {
    const std::vector<uint8_t> key(16, 1), salt(14, 2), shortKey(15), longSalt(15);
    AES128CTRAlgorithm cipher;
    SRTPHMACSHA1Algorithm authenticater;
    uint8_t data[32] = {};
    EXPECT_EQ(cipher.Encrypt(data, {SSRC, 1, data}), 1) << "without a key nothing may look encrypted";
    EXPECT_EQ(authenticater.tag(data, {SSRC, 1, std::span(data).first(8)}), -1);
    EXPECT_EQ(authenticater.AuthVerify({SSRC, 1, data}), -1);

    ASSERT_EQ(cipher.setKey(key, salt, SrtpProtocol::SRTP), 0);
    EXPECT_EQ(cipher.setKey(key, {}, SrtpProtocol::SRTP), 0) << "media encryption without SRTP has no salt";
    // Each refused length is wrong by one: 15 bytes for a key of 16 or a salt of 14. The cipher
    // answers 2 for both, the authenticater tells key, salt and tag length apart as 2, 3 and 4.
    EXPECT_EQ(cipher.setKey(shortKey, salt, SrtpProtocol::SRTP), 2);
    EXPECT_EQ(cipher.setKey(key, longSalt, SrtpProtocol::SRTP), 2);
    EXPECT_EQ(cipher.Encrypt(data, {SSRC, 1, data}), 0);

    ASSERT_EQ(authenticater.setKey(key, salt, SrtpProtocol::SRTP, 4), 0);
    EXPECT_EQ(authenticater.setKey(shortKey, salt, SrtpProtocol::SRTP, 4), 2);
    EXPECT_EQ(authenticater.setKey(key, longSalt, SrtpProtocol::SRTP, 4), 3);
    EXPECT_EQ(authenticater.setKey(key, salt, SrtpProtocol::SRTP, 0), 4);
    // Three bytes cannot hold a tag of 4, hence 2. Four bytes are a tag for an empty message,
    // which is compared and found wrong, hence 1.
    EXPECT_EQ(authenticater.AuthVerify({SSRC, 1, std::span(data).first(3)}), 2);
    EXPECT_EQ(authenticater.AuthVerify({SSRC, 1, std::span(data).first(4)}), 1) << "a tag of 4 is still in force";
}
}  // namespace

#include "manager/ras/h235/EKECryptoSession.h"

#include <gtest/gtest.h>

#include <numeric>
#include <string>

#include "manager/data/CDataMgr.h"
#include "manager/ras/h235/PwdSymEncSession.h"
#include "platform/h323/asn1/pdu.h"
#include "platform/phonePath.h"
#include "tests/support/temporaryRoot.h"

namespace {
TEST(EKECryptoSession, OutlivesARestart) {
    const TemporaryRoot root;
    setPhoneRoot(root.path());
    DHLocalKey::Secret secret;
    std::iota(secret.begin(), secret.end(), uint8_t{0});
    const std::vector<uint8_t> material = {1, 2, 3, 4, 5, 6, 7, 8};
    const std::vector<uint8_t> id = {0xF1, 2, 3, 4, 5, 6, 7, 8, 9};
    const auto session = EKECryptoSession::create(secret, material, id);
    ASSERT_TRUE(session);
    ASSERT_TRUE(session->saveSession());

    int32_t length = 0;
    SettingArray storedId, storedKey;
    CDataMgr* settings = CDataMgr::getInstance();
    ASSERT_TRUE(settings->getValue_int(eDATA_NVOLDSIDLEN, length));
    ASSERT_TRUE(settings->getValue_intArray(eDATA_NVOLDSID, storedId));
    ASSERT_TRUE(settings->getValue_intArray(eDATA_NVOLDMK, storedKey));
    EXPECT_EQ(length, 9);
    EXPECT_EQ(storedId, (SettingArray{static_cast<int32_t>(0xF1020304), 0x05060708, 0x09000000}));
    EXPECT_EQ(storedKey, (SettingArray{static_cast<int32_t>(0xe6434bc4), 0x01f98603, static_cast<int32_t>(0xd7eda504),
                                       0x790c98c6, 0x7385d535}));
}

TEST(EKECryptoSession, HasNoKeysBeforeTheServerAnswered) {
    EKECryptoSession session(CryptoKey(std::vector<uint8_t>(20, 1)), std::vector<uint8_t>{1, 2, 3});
    EXPECT_FALSE(session.icvProcessor());
    EXPECT_FALSE(session.encrypter());
    ASSERT_TRUE(session.rekey(std::vector<uint8_t>(8, 2)));
    ASSERT_TRUE(session.encrypter());

    std::vector<uint8_t> data(40, 0), again(40, 0);
    const auto iv = session.encrypter()->encryptWithTimeIV(data);
    ASSERT_TRUE(iv);
    EXPECT_NE(iv, session.encrypter()->encryptWithTimeIV(again));
    EXPECT_NE(data, again);

    EXPECT_FALSE(session.hasSessionId(std::vector<uint8_t>{1, 2, 3, 4}));
    session.setSessionId(std::vector<uint8_t>{7, 8, 9, 10});
    EXPECT_TRUE(session.hasSessionId(std::vector<uint8_t>{1, 2, 3}));
    session.setSessionId(std::vector<uint8_t>{7, 8, 9});
    EXPECT_TRUE(session.hasSessionId(std::vector<uint8_t>{7, 8, 9}));
}

TEST(AESEncrypter, DecryptsWhatTheServerEncrypted) {
    // Made with the openssl command under the encryption key of OutlivesARestart's session.
    const AESEncrypter encrypter(CryptoKey(std::vector<uint8_t>{0x36, 0x1D, 0x2B, 0x88, 0xFF, 0x0A, 0xF4, 0xAB, 0x62,
                                                                0xDD, 0x32, 0x84, 0xC9, 0xB9, 0x12, 0x33}));
    std::vector<uint8_t> data = {0x4f, 0x1b, 0x6c, 0x08, 0xcb, 0x2f, 0xbf, 0x04, 0x17, 0x82, 0x7a,
                                 0x27, 0x66, 0xe1, 0x83, 0xe1, 0x05, 0x3c, 0x91, 0x34, 0x61, 0x59};
    std::vector<uint8_t> iv(12);
    std::iota(iv.begin(), iv.end(), uint8_t{0x11});
    EXPECT_FALSE(encrypter.decryptWithIV(data, std::span(iv).first(11)));
    ASSERT_TRUE(encrypter.decryptWithIV(data, iv));
    EXPECT_EQ(std::string(data.begin(), data.end()), "lamp 3 on, steady glow");
}

TEST(PwdSymEncSession, EncryptsTheWholeChallengeOrNothing) {
    h235::ClearToken challenge;
    challenge.tokenOID = {1, 3, 14, 3, 2, 6};
    PwdSymEncSession session("1234567890");
    for (const DesKeyMode mode : {DesKeyMode::NEW, DesKeyMode::OLD}) {
        session.setTokenMode(mode);
        challenge.challenge = std::vector<uint8_t>(61, 0xAB);
        std::vector<uint8_t> token = session.encryptToken(challenge);
        std::vector<uint8_t> encoded;
        ASSERT_EQ(asn1_encode_pdu(challenge, encoded), stackSuccess);
        ASSERT_NE(encoded.size() % 8, 0u) << "a token with bytes left over";
        ASSERT_TRUE(CCryptoAgent::_decrypt(token, "1234567890", mode));
        EXPECT_EQ(token, encoded);
    }
    // The challenge comes from a message that nobody has signed: its length is not to be trusted.
    challenge.challenge = std::vector<uint8_t>(128, 0xAB);
    challenge.generalID = std::u16string(100, u'x');
    EXPECT_TRUE(session.encryptToken(challenge).empty());
}
}  // namespace

#include "manager/ras/h235/ekeCryptoSession.h"

#include <gtest/gtest.h>

#include <numeric>
#include <string>

#include "manager/data/dataMgr.h"
#include "manager/data/setting.h"
#include "manager/ras/h235/pwdSymEncSession.h"
#include "platform/files/phonePath.h"
#include "platform/h323/asn1/pdu.h"
#include "tests/support/temporaryRoot.h"

namespace {
class CryptoSession : public testing::Test {
protected:
    CryptoSession() { setPhoneRoot(root.path()); }

    static std::shared_ptr<EKECryptoSession> exchanged(const std::vector<uint8_t>& id) {
        SharedSecret::Bytes secret;
        std::iota(secret.begin(), secret.end(), uint8_t{0});
        return EKECryptoSession::create("47110", "4711", SharedSecret(secret), {1, 2, 3, 4, 5, 6, 7, 8}, id);
    }

    const TemporaryRoot root;
};

TEST_F(CryptoSession, OutlivesARestart) {
    ASSERT_TRUE(exchanged({0xF1, 2, 3, 4, 5, 6, 7, 8, 9})->saveSession());
    EXPECT_FALSE(exchanged(std::vector<uint8_t>(10, 1))->saveSession()) << "and what was stored stays whole";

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

TEST_F(CryptoSession, HasNoKeysBeforeTheServerAnswered) {
    EKECryptoSession session("47110", "4711", CryptoKey(std::vector<uint8_t>(20, 1)), std::vector<uint8_t>{1, 2, 3});
    std::vector<uint8_t> data(40, 0), again(40, 0);
    ASSERT_TRUE(session.icvProcessor()) << "without one, messages would be taken unchecked";
    const IntegrityCheckValue icv = {1};
    EXPECT_EQ(session.icvProcessor()->AuthenticateICV(icv, icv), ICVProcessor::FAILED);
    EXPECT_FALSE(session.encrypter()->encryptWithTimeIV(data));
    EXPECT_FALSE(session.encrypter()->decryptWithIV(data, AESEncrypter::IV{}));

    ASSERT_TRUE(session.rekey({}));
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

TEST_F(CryptoSession, KnowsWhoseItIs) {
    EXPECT_TRUE(exchanged({1})->belongsTo("47110", "4711"));
    EXPECT_FALSE(exchanged({1})->belongsTo("47111", "4711"));
    EXPECT_FALSE(exchanged({1})->belongsTo("47110", "4712"));
}

// The expected values were computed from the shared secret with the openssl command.
TEST_F(CryptoSession, SignsAndDecryptsWithTheKeysOfTheExchange) {
    const auto session = exchanged({1});
    const IntegrityCheckValue icv = {0x32, 0xc0, 0x37, 0x8e, 0x92, 0x84, 0x06, 0x36, 0xcd, 0xb9, 0xa6, 0x8d};
    std::vector<uint8_t> message = {'h', 'e', 'a', 'd', 't', 'a', 'i', 'l'};
    message.insert(message.begin() + 4, icv.begin(), icv.end());
    EXPECT_EQ(session->icvProcessor()->AuthenticateICV(message, icv), ICVProcessor::SUCCESS);

    const AESEncrypter encrypter = *session->encrypter();
    std::vector<uint8_t> data = {0x4f, 0x1b, 0x6c, 0x08, 0xcb, 0x2f, 0xbf, 0x04, 0x17, 0x82, 0x7a,
                                 0x27, 0x66, 0xe1, 0x83, 0xe1, 0x05, 0x3c, 0x91, 0x34, 0x61, 0x59};
    std::vector<uint8_t> iv(12);
    std::iota(iv.begin(), iv.end(), uint8_t{0x11});
    EXPECT_FALSE(encrypter.decryptWithIV(data, std::span(iv).first(11)));
    ASSERT_TRUE(encrypter.decryptWithIV(data, iv));
    EXPECT_EQ(std::string(data.begin(), data.end()), "lamp 3 on, steady glow");
}

TEST_F(CryptoSession, EncryptsTheWholeChallengeOrNothing) {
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

    // The challenge is in an unsigned message, so its length cannot be trusted.
    for (size_t length = 170; length < 200; ++length) {
        challenge.nonStandard = {challenge.tokenOID, std::vector<uint8_t>(length)};
        std::vector<uint8_t> encoded;
        ASSERT_EQ(asn1_encode_pdu(challenge, encoded), stackSuccess);
        EXPECT_EQ(session.encryptToken(challenge).size(), encoded.size() <= 256 ? encoded.size() : 0) << encoded.size();
    }
}

TEST_F(CryptoSession, TakesThePasswordForProtectedConnectionsFromTheSettings) {
    const h235::ClearToken challenge{.tokenOID = {0, 0}, .challenge = std::vector<uint8_t>(16, 0xAB)};
    EXPECT_EQ(PwdSymEncSession().encryptToken(challenge), PwdSymEncSession("8067").encryptToken(challenge));
    ASSERT_TRUE(setSetting<eDATA_H235PSWD>("2468"));
    EXPECT_EQ(PwdSymEncSession().encryptToken(challenge), PwdSymEncSession("2468").encryptToken(challenge));
    EXPECT_NE(PwdSymEncSession().encryptToken(challenge), PwdSymEncSession("8067").encryptToken(challenge));
    setSetting<eDATA_H235PSWD>("8067");
}
}  // namespace

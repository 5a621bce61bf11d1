#include <gtest/gtest.h>

#include <thread>
#include <vector>

#include "manager/ras/h235/ekeCryptoSession.h"

namespace {
// The call server confirms a registration again while the signalling task signs and encrypts.
TEST(EKECryptoSession, GetsNewKeysWhileOthersUseIt) {
    const std::vector<uint8_t> id(9, 1);
    const auto session = EKECryptoSession::create("47110", "4711", SharedSecret(SharedSecret::Bytes{}), {}, id);
    ASSERT_TRUE(session);
    std::vector<std::thread> users;
    for (int user = 0; user < 3; ++user)
        users.emplace_back([session] {
            for (int i = 0; i < 200; ++i) {
                std::vector<uint8_t> message(40, 7);
                IntegrityCheckValue icv{};
                const auto processor = session->icvProcessor();
                EXPECT_EQ(processor->GenerateICV(message, {1, 2, 3}, icv), ICVProcessor::NO_PLACEHOLDER);
                EXPECT_TRUE(session->encrypter()->encryptWithTimeIV(message));
                EXPECT_EQ(session->sessionId().size(), 9u);
            }
        });
    for (uint8_t i = 0; i < 200; ++i) {
        EXPECT_TRUE(session->rekey({i}));
        session->setSessionId(std::vector<uint8_t>(9, i));
    }
    for (std::thread& user : users)
        user.join();
}
}  // namespace

/*
 * Builds small signed images, feeds them in blocks to the upgrade functions, and checks which
 * software the phone then reports as running and as backup. Each test has its own phone root and
 * key pair, so the phone knows the key only after installKey(). An install goes through
 * Upgrade_Start, Upgrade_Write and Upgrade_Complete, and the new version shows once the banks are
 * read again.
 */
#include "platform/board/upgrade.h"

#include <gtest/gtest.h>
#include <openssl/pem.h>
#include <openssl/sha.h>

#include "platform/board/softwareImage.h"
#include "platform/files/phonePath.h"
#include "platform/octets/octetWriter.h"
#include "tests/support/temporaryRoot.h"

namespace {

using Key = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;

Key newKey() {
    return {EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"), EVP_PKEY_free};
}

std::string imageOf(const std::string& version, const Key& key) {
    const std::string payload(1000, 'p');
    uint8_t digest[SHA256_DIGEST_LENGTH], signature[64];
    SHA256(octetsOf(payload).data(), payload.size(), digest);
    OctetWriter image;
    // The header so far has 8 + 32 + 8 + 32 = 80 octets. A version of more than 32 characters
    // would make the unsigned subtraction wrap around.
    image.text("PHONEIMG").text(version).zeros(32 - version.size()).u64(payload.size()).append(digest);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> signing(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    size_t length = sizeof signature;
    EVP_DigestSignInit(signing.get(), nullptr, nullptr, nullptr, key.get());
    // Signs just those 80 octets, so it must come before the signature is appended; the payload is
    // covered through its digest.
    EVP_DigestSign(signing.get(), signature, &length, image.view().data(), image.size());
    return std::string(textOf(image.append(signature).text(payload).view()));
}

class Upgrade : public testing::Test {
protected:
    Upgrade() {
        setPhoneRoot(m_root.path());
        readSoftwareBanks();
    }
    // Runs before m_root is destroyed, so an upgrade that a test left uncompleted is cancelled
    // while its folder still exists.
    ~Upgrade() override { Upgrade_Cancel(); }

    void installKey() const {
        std::filesystem::create_directories(m_root.path() / "VelorStatic/etc");
        const std::unique_ptr<BIO, decltype(&BIO_free)> file(BIO_new_file(phonePath(UPGRADE_KEY_FILE).c_str(), "w"),
                                                             BIO_free);
        PEM_write_bio_PUBKEY(file.get(), m_key.get());
    }

    static UpgradeResult write(std::string_view image, bool allowsUnsigned = false) {
        constexpr size_t BLOCK = 100;  // shorter than the header
        EXPECT_TRUE(Upgrade_Start(allowsUnsigned));
        UpgradeResult answer = UPGRADE_INCOMPLETE;
        // Stops at the first final answer. An image of 1144 octets takes 12 blocks, the last with
        // 44, so four surplus octets arrive together with the end of the payload.
        for (size_t at = 0; at < image.size() && answer == UPGRADE_INCOMPLETE; at += BLOCK)
            answer = Upgrade_Write(octetsOf(image.substr(at, BLOCK)));
        return answer;
    }

    static std::string afterRestart() {
        readSoftwareBanks();
        return runningSoftware() + " " + backupSoftware();
    }

    const TemporaryRoot m_root;
    const Key m_key = newKey();
};

TEST_F(Upgrade, TakesTurnsWithItsBanksAndNeverTouchesTheRunningOne) {
    installKey();
    const auto install = [&](const char* version) {
        return write(imageOf(version, m_key)) == UPGRADE_COMPLETE && Upgrade_Complete();
    };
    ASSERT_TRUE(install("A"));
    EXPECT_EQ(runningSoftware(), "6_7104");
    EXPECT_EQ(afterRestart(), "A 6_7104");
    // Without a restart in between, A keeps running, so C replaces B in the other bank.
    ASSERT_TRUE(install("B") && install("C"));
    EXPECT_EQ(afterRestart(), "C A");
    EXPECT_EQ(write(imageOf("D", m_key)), UPGRADE_COMPLETE);
    EXPECT_EQ(afterRestart(), "C A") << "the power has failed before the last step";
}

TEST_F(Upgrade, InstallsNothingButAWholeNewImageOfItsMaker) {
    EXPECT_FALSE(Upgrade_Start(false)) << "there is no key";
    EXPECT_EQ(write(imageOf("A", newKey()), true), UPGRADE_COMPLETE);
    installKey();
    const std::string good = imageOf("A", m_key);
    // Flips one bit: the version "A" at offset 8 becomes "C", which is still plausible text.
    const auto damagedAt = [&](size_t at) { return std::string(good).replace(at, 1, 1, good[at] ^ 2); };
    const std::pair<std::string, UpgradeResult> cases[] = {
        {imageOf("A", newKey()), UPGRADE_BAD_IMAGE},
        {imageOf("6_7104", m_key), UPGRADE_SAME_VERSION},
        {damagedAt(0), UPGRADE_BAD_IMAGE},
        {damagedAt(8), UPGRADE_BAD_IMAGE},
        {damagedAt(ImageHeader::SIGNED_BYTES), UPGRADE_BAD_IMAGE},
        {damagedAt(good.size() - 1), UPGRADE_BAD_IMAGE},
        {good + "more", UPGRADE_BAD_IMAGE},
        {good.substr(0, good.size() - 1), UPGRADE_INCOMPLETE},
        {"", UPGRADE_INCOMPLETE},
    };
    for (const auto& [image, answer] : cases) {
        EXPECT_EQ(write(image), answer);
        EXPECT_FALSE(Upgrade_Complete());
        // The folder must exist even after a refusal, since is_empty throws otherwise.
        EXPECT_TRUE(std::filesystem::is_empty(m_root.path() / "VelorDir/software"));
    }
}

}  // namespace

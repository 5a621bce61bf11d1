// Tests the keys, signatures and ciphers of H.235. All expected values were computed with the openssl command.
#define OPENSSL_SUPPRESS_DEPRECATED
#include <gtest/gtest.h>
#include <openssl/dh.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <numeric>
#include <string>

#include "manager/encryption/aesCounterMode.h"
#include "manager/ras/h235/cryptoAgent.h"
#include "manager/ras/h235/ekeKey.h"
#include "manager/ras/h235/h235Prf.h"
#include "manager/ras/h235/icvProcessor.h"
#include "manager/ras/h235/sharedSecret.h"

namespace {
using Bytes = std::vector<uint8_t>;

// Takes two digits for each byte, of either case and with nothing between them, so "0edeed" gives
// 0x0E, 0xDE, 0xED. An odd digit at the end is dropped, because a pair must be complete.
Bytes fromHex(std::string_view hex) {
    Bytes bytes;
    for (size_t i = 0; i + 1 < hex.size(); i += 2)
        bytes.push_back(static_cast<uint8_t>(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16)));
    return bytes;
}

Bytes counting(size_t length) {
    Bytes bytes(length);
    std::iota(bytes.begin(), bytes.end(), uint8_t{0});
    return bytes;
}

// Sixteen bytes are two whole DES blocks, thirteen are one block and five bytes over. The expected
// values show how the rest is handled: the 13-byte results end with the first five bytes of the
// 16-byte ones (0edeedcc1e and d9aafa6cae). The first block's ciphertext is therefore cut and put
// last, and the output stays as long as the input.
TEST(PasswordCipher, EncryptsAndDecryptsAsOlderCallServersDo) {
    struct Case {
        DesKeyMode mode;
        size_t length;
        const char* expected;
    };
    for (const Case& token : {
             Case{DesKeyMode::OLD, 16, "0ec4bb1019831a944f9b22d95bf99f61"},
             Case{DesKeyMode::NEW, 16, "d9238e584bf3222c60fe4a31cf191c99"},
             Case{DesKeyMode::OLD, 13, "2a10effad24e6ffa39e6762fb0"},
             Case{DesKeyMode::NEW, 13, "6b12ed25792394d4c117143361"},
         }) {
        Bytes out(token.length);
        // The return value is the number of bytes written. Decryption below works in place, so the
        // same buffer has to hold the plaintext again afterwards.
        ASSERT_EQ(CCryptoAgent::_encrypt(counting(token.length), "1234567890", token.mode, out), token.length);
        EXPECT_EQ(out, fromHex(token.expected));
        ASSERT_TRUE(CCryptoAgent::_decrypt(out, "1234567890", token.mode));
        EXPECT_EQ(out, counting(token.length));
    }
}

TEST(PasswordCipher, RefusesWhatItCannotDoAndWritesNothing) {
    // The filler shows whether a refused call has touched the buffer. The check at the end covers
    // every call of this test, the failed decryption included.
    Bytes out(15, 0xEE);
    // Seven bytes do not fill one block, so there is no ciphertext from which the missing bytes
    // could be borrowed.
    EXPECT_EQ(CCryptoAgent::_encrypt(counting(7), "1", DesKeyMode::NEW, out), 0u);
    EXPECT_EQ(CCryptoAgent::_encrypt(counting(16), "1", DesKeyMode::NEW, out), 0u) << "two blocks, one of them cut";
    EXPECT_EQ(CCryptoAgent::_encrypt(counting(15), "1", DesKeyMode::NEW, std::span(out).first(14)), 0u)
        << "the whole block fits, the bytes left over do not";
    // OpenSSL now fetches only algorithms with the property fips=yes, and single DES has none, so
    // both directions fail inside the library. The switch applies to the whole process and must be
    // turned back before other tests use a cipher.
    EVP_default_properties_enable_fips(nullptr, 1);
    EXPECT_EQ(CCryptoAgent::_encrypt(counting(8), "1", DesKeyMode::NEW, out), 0u);
    EXPECT_FALSE(CCryptoAgent::_decrypt(out, "1", DesKeyMode::NEW));
    EVP_default_properties_enable_fips(nullptr, 0);
    EXPECT_EQ(out, Bytes(15, 0xEE));
}

TEST(SessionKeys, AreThoseOfTheStandardFunction) {
    // One master key and one random material give different keys, because the label goes into the
    // derivation. The 20-byte result for "auth_key" is also the key with which the integrity check
    // value is tested below.
    const CryptoKey master(fromHex("e6434bc401f98603d7eda504790c98c67385d535"));
    const Bytes material = {1, 2, 3, 4, 5, 6, 7, 8};
    const auto key = [&](const char* label, size_t length) {
        const CryptoKey derived = deriveKey(master, label, material, length);
        return Bytes(derived.value().begin(), derived.value().end());
    };
    EXPECT_EQ(key("auth_key", 20), fromHex("3E9CF3E4FF075AF9050B37C4DB642DE3AA0585F9"));
    EXPECT_EQ(key("encrypt_key", 16), fromHex("36ADAD5488193B4DAF048AD95FFCCFD7"));
    EXPECT_TRUE(deriveKey(CryptoKey(), "auth_key", material, 20).empty()) << "no key follows from none";

    // The key has 70 bytes, more than the 64-byte block of SHA-1, and the 30 bytes of output need
    // more than one 20-byte hash. This covers a key in more than one part and an output that ends
    // within a hash.
    Bytes longKey(64, 7);
    longKey.insert(longKey.end(), 6, 9);
    Bytes out(30);
    ASSERT_TRUE(H235PRF(longKey, material, out));
    EXPECT_EQ(out, fromHex("563ee5be3a5b5cca468729b648511ec0293e4f270e7ea56418f1844dec99"));
}

TEST(IntegrityCheckValue, SignsWhereThePlaceholderStands) {
    const ICVProcessor processor(CryptoKey(fromHex("3E9CF3E4FF075AF9050B37C4DB642DE3AA0585F9")));
    const IntegrityCheckValue placeholder = {0x11, 0xF5, 0xF6, 0xF7, 0xF8, 0xF9, 0xFA, 0xFB, 0xFC, 0xFD, 0xFE, 0xFF};
    // Joins the texts with a placeholder between each two. "head" and "tail" give 4 + 12 + 4 = 20
    // bytes with the placeholder at offset 4, and a single text gives a message without one. The
    // first text must not be empty, or the placeholder after it is left out.
    const auto message = [&](std::initializer_list<std::string_view> texts) {
        Bytes bytes;
        for (const std::string_view text : texts) {
            if (!bytes.empty())
                bytes.insert(bytes.end(), placeholder.begin(), placeholder.end());
            bytes.insert(bytes.end(), text.begin(), text.end());
        }
        return bytes;
    };

    Bytes signedMessage = message({"head", "tail"});
    IntegrityCheckValue icv;
    // The value is returned in icv and also written over the placeholder in the message, which is
    // why it is compared at offset 4. Verification then looks for the value it is given, not for
    // the placeholder.
    ASSERT_EQ(processor.GenerateICV(signedMessage, placeholder, icv), ICVProcessor::SUCCESS);
    EXPECT_EQ(Bytes(icv.begin(), icv.end()), fromHex("32c0378e92840636cdb9a68d"));
    EXPECT_TRUE(std::equal(icv.begin(), icv.end(), signedMessage.begin() + 4));
    EXPECT_EQ(processor.AuthenticateICV(signedMessage, icv), ICVProcessor::SUCCESS);
    // One changed bit outside the value itself is enough to fail.
    signedMessage.back() ^= 1;
    EXPECT_EQ(processor.AuthenticateICV(signedMessage, icv), ICVProcessor::FAILED);

    // The placeholder stands at offsets 4 and 19 here, so the place to sign cannot be told from
    // chance data. The verifier has the same problem when the value it looks for occurs twice.
    Bytes clash = message({"head", "and", "tail"});
    const Bytes before = clash;
    EXPECT_EQ(processor.GenerateICV(clash, placeholder, icv), ICVProcessor::AMBIGUOUS);
    EXPECT_EQ(clash, before) << "it is built again";
    EXPECT_EQ(processor.AuthenticateICV(clash, placeholder), ICVProcessor::AMBIGUOUS);
    Bytes without = message({"head"});
    EXPECT_EQ(processor.GenerateICV(without, placeholder, icv), ICVProcessor::NO_PLACEHOLDER);
    EXPECT_EQ(processor.AuthenticateICV(without, Bytes{}), ICVProcessor::FAILED);

    // A new message is needed, since the signed one has lost its placeholder and would fail for
    // that reason instead of the empty key.
    Bytes unsignedMessage = message({"head", "tail"});
    EXPECT_EQ(ICVProcessor(CryptoKey()).GenerateICV(unsignedMessage, placeholder, icv), ICVProcessor::FAILED);
}

// A call server that uses OpenSSL's own Diffie-Hellman.
class ServerKey {
public:
    ServerKey() : m_key(DH_new(), DH_free) {
        BIGNUM* generator = BN_new();
        BN_set_word(generator, 2);
        // The DH object takes ownership of the prime and the generator, so neither is freed here.
        DH_set0_pqg(m_key.get(), BN_get_rfc2409_prime_1024(nullptr), nullptr, generator);
        DH_set_length(m_key.get(), 200);
        EXPECT_EQ(DH_generate_key(m_key.get()), 1);
    }
    Bytes publicValue() const {
        // Leading zero bytes are not written, so about one value in 256 is shorter than 128 bytes,
        // and the phone must accept that.
        Bytes bytes(BN_num_bytes(DH_get0_pub_key(m_key.get())));
        BN_bn2bin(DH_get0_pub_key(m_key.get()), bytes.data());
        return bytes;
    }
    Bytes secretWith(const Bytes& phonesPublicValue) const {
        Bytes secret(DH_size(m_key.get()));
        BIGNUM* remote = BN_bin2bn(phonesPublicValue.data(), static_cast<int>(phonesPublicValue.size()), nullptr);
        // The padded variant keeps leading zeros and so returns the full 128 bytes of the prime;
        // DH_compute_key would strip them.
        EXPECT_EQ(DH_compute_key_padded(secret.data(), remote, m_key.get()), 128);
        BN_free(remote);
        return secret;
    }

private:
    std::unique_ptr<DH, decltype(&DH_free)> m_key;
};

TEST(KeyExchange, PhoneAndServerComeToTheSameSecret) {
    const auto phone = DHLocalKey::generate();
    ASSERT_TRUE(phone);
    // Repeats this until a secret begins with a zero byte, which must be kept.
    for (uint8_t first = 1; first != 0;) {
        // The phone keeps its key pair and the server gets a new one in each round. About one
        // secret in 256 starts with zero.
        const ServerKey server;
        const auto secret = SharedSecret::compute(*phone, DHRemoteKey::fromHalfKey(server.publicValue()).value());
        ASSERT_TRUE(secret);
        ASSERT_EQ(Bytes(secret->value().begin(), secret->value().end()), server.secretWith(phone->publicValue()));
        first = secret->value()[0];
    }

    // The phone's own four bytes come first, then the four of the other side. Three bytes from
    // there are refused.
    const DHLocalKey::Nonce own = phone->copyLow4();
    EXPECT_EQ(phone->materialWith(counting(4)), (SessionMaterial{own[0], own[1], own[2], own[3], 0, 1, 2, 3}));
    EXPECT_FALSE(phone->materialWith(counting(3)));
}

TEST(KeyExchange, EndsWithoutRandomValues) {
    // This key must exist before the random source is broken, because making it needs random
    // values too.
    auto phone = DHLocalKey::generate();
    ASSERT_TRUE(phone);
    // Returning 0 tells OpenSSL that no random bytes could be had. The method is set for the whole
    // process and points to a local variable, so it must be taken out again before the test
    // returns.
    RAND_METHOD failing{};
    failing.bytes = [](unsigned char*, int) { return 0; };
    RAND_set_rand_method(&failing);
    EXPECT_FALSE(DHLocalKey::generate());
    EXPECT_FALSE(phone->randomize());
    EXPECT_FALSE(EKEKey::encrypt(*phone, "4711"));
    RAND_set_rand_method(nullptr);
}

TEST(KeyExchange, APublicValueWithAKnownSecretIsRefused) {
    // The call allocates a new number, which may be changed and has to be freed. Raised to any
    // power, 0 and 1 stay as they are and the prime less one gives 1 or itself, so the secret
    // would be known. The last two values are larger than the prime.
    BIGNUM* number = BN_get_rfc2409_prime_1024(nullptr);
    BN_sub_word(number, 1);
    Bytes primeLessOne(128);
    BN_bn2bin(number, primeLessOne.data());
    BN_free(number);
    for (const Bytes& value : {Bytes{}, Bytes{0}, Bytes{0, 1}, primeLessOne, Bytes(128, 0xFF), Bytes(129, 1)})
        EXPECT_FALSE(DHRemoteKey::fromHalfKey(value)) << value.size();
}

TEST(KeyExchange, ThePasswordOpensTheHalfKey) {
    const auto phone = DHLocalKey::generate();
    ASSERT_TRUE(phone);
    const auto halfKey = EKEKey::encrypt(*phone, "4711");
    ASSERT_TRUE(halfKey);

    // The first 16 bytes of the password's SHA-1 hash.
    const Bytes key = fromHex("e8fed7c5621fcc32f5db606fefee7c98");
    u128 aesKey;
    std::copy(key.begin(), key.end(), aesKey.begin());
    // The counter block is two bytes of 0x36, then the IV, then zeros. Counter mode encrypts and
    // decrypts by the same operation, so applying it once more in place opens the half key.
    u128 counter{0x36, 0x36};
    std::copy(halfKey->getIV().begin(), halfKey->getIV().end(), counter.begin() + 2);
    AesCounterMode cipher;
    Bytes opened = halfKey->getKey();
    ASSERT_TRUE(cipher.setKey(aesKey) && cipher.apply(counter, opened, opened.data()));
    EXPECT_EQ(opened, phone->publicValue());
}
}  // namespace

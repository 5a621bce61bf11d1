/*
 * Checks that a digest processed with a private key comes back with the matching public key, and
 * gives nothing with another.
 */
#include "manager/digcert/rsaKey.h"

#include <gtest/gtest.h>

#include "tests/support/testAuthority.h"

namespace {

TEST(RsaKey, SignsWhatOnlyItsCertificateGivesBack) {
    const std::string digest(20, '\1');
    const Identity phone = newAuthority({.key = generateRSAKey()}), other = newAuthority({.key = generateRSAKey()});
    const std::string signature = dc_private_encrypt(phone.key.get(), digest).value();
    EXPECT_EQ(dc_public_decrypt(X509_get0_pubkey(phone.get()), signature), digest);
    EXPECT_EQ(dc_public_decrypt(X509_get0_pubkey(other.get()), signature), std::nullopt);
    // An input of RSA_KEY_BITS / 8 bytes gives no value, not a shortened one.
    EXPECT_EQ(dc_private_encrypt(phone.key.get(), std::string(RSA_KEY_BITS / 8, '\1')), std::nullopt);
}

}  // namespace

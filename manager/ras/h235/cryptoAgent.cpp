// The current OpenSSL API supports DES only with the legacy provider, which is not installed everywhere.
#define OPENSSL_SUPPRESS_DEPRECATED
#include "manager/ras/h235/cryptoAgent.h"

#include <openssl/crypto.h>
#include <openssl/des.h>
#include <openssl/evp.h>

#include <algorithm>

#include "core/process/isFipsMode.h"
#include "platform/console/console.h"

namespace {
constexpr size_t BLOCK = sizeof(DES_cblock);

// Derives the key from the password. Both ways are those of the call server.
class DesKey {
public:
    DesKey(std::string_view password, DesKeyMode mode) {
        DES_cblock key{};
        for (size_t i = 0; i < password.size(); ++i) {
            const auto character = static_cast<uint8_t>(password[i]);
            if (mode == DesKeyMode::NEW)
                key[i % 8] ^= character << 1;
            else
                key[i % 7] ^= character;
        }
        DES_set_key_unchecked(&key, &m_schedule);
        OPENSSL_cleanse(key, sizeof key);
    }
    DesKey(const DesKey&) = delete;
    DesKey& operator=(const DesKey&) = delete;
    ~DesKey() { OPENSSL_cleanse(&m_schedule, sizeof m_schedule); }

    void apply(uint8_t* block, int direction) {
        auto* bytes = reinterpret_cast<DES_cblock*>(block);
        DES_ecb_encrypt(bytes, bytes, &m_schedule, direction);
    }

private:
    DES_key_schedule m_schedule;
};

// ECB mode with ciphertext stealing: swaps the remaining bytes with the beginning of the last complete block, and then
// processes that block again. The length does not change, and the same steps decrypt.
void applyToAll(std::span<uint8_t> data, std::string_view password, DesKeyMode mode, int direction) {
    DesKey key(password, mode);
    const size_t tail = data.size() % BLOCK;
    const size_t whole = data.size() - tail;
    for (size_t block = 0; block < whole; block += BLOCK)
        key.apply(&data[block], direction);
    if (tail == 0)
        return;
    uint8_t* last = &data[whole - BLOCK];
    std::swap_ranges(last, last + tail, &data[whole]);
    key.apply(last, direction);
}
}  // namespace

size_t CCryptoAgent::_encrypt(std::span<const uint8_t> data, std::string_view password, DesKeyMode mode,
                              std::span<uint8_t> out) {
    if (isFipsMode()) {
        printLine("CCryptoAgent::_encrypt: ERROR - we are in FIPS mode, return");
        return 0;
    }
    if (out.empty()) {
        printLine("CCryptoAgent::_encrypt Wrong Parametrs");
        return 0;
    }
    if (data.size() < BLOCK) {
        printLine("CCryptoAgent::_encrypt encodedChallengeLen %zu is less than CYPHERBLOCK_SIZE %zu ", data.size(),
                  BLOCK);
        return 0;
    }
    if (data.size() > out.size()) {
        printLine("CCryptoAgent::_encrypt: outBytes: %zu is greater than encrDataBufferLen: %zu", data.size(),
                  out.size());
        return 0;
    }
    std::copy(data.begin(), data.end(), out.begin());
    applyToAll(out.first(data.size()), password, mode, DES_ENCRYPT);
    return data.size();
}

bool CCryptoAgent::_decrypt(std::span<uint8_t> data, std::string_view password, DesKeyMode mode) {
    if (isFipsMode()) {
        printLine("CCryptoAgent::_decrypt: ERROR - we are in FIPS mode, return");
        return false;
    }
    if (data.size() < BLOCK) {
        printLine("CCryptoAgent::_decrypt dataLength %zu is less than CYPHERBLOCK_SIZE %zu ", data.size(), BLOCK);
        return false;
    }
    applyToAll(data, password, mode, DES_DECRYPT);
    return true;
}

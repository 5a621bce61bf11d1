#include "manager/backup_restore/dataAside.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

namespace {

const std::string ASIDE = "aside", OWNER = "owner";

// An owner hash is a random salt, followed by the hash of extension and password with that salt. The file with the data
// set aside begins with it.
constexpr size_t SALT_OCTETS = 16, HASH_OCTETS = 32, OWNER_HASH_OCTETS = SALT_OCTETS + HASH_OCTETS;

std::string hashOf(const Credentials& user, const std::string& salt) {
    constexpr int ITERATIONS = 20000;
    const std::string secret = user.extension + '\n' + user.password;
    std::string hash(HASH_OCTETS, 0);
    PKCS5_PBKDF2_HMAC(secret.data(), static_cast<int>(secret.size()), reinterpret_cast<const uint8_t*>(salt.data()),
                      static_cast<int>(salt.size()), ITERATIONS, EVP_sha256(), HASH_OCTETS,
                      reinterpret_cast<uint8_t*>(hash.data()));
    return salt + hash;
}

}  // namespace

void storeDataOwner(const Credentials& user) {
    std::string salt(SALT_OCTETS, 0);
    if (!readForAbsentUser(OWNER) && RAND_bytes(reinterpret_cast<uint8_t*>(salt.data()), SALT_OCTETS) == 1)
        storeForAbsentUser(OWNER, hashOf(user, salt));
}

void clearDataOwner() {
    deleteForAbsentUser(OWNER);
}

std::string dataOwnerHash() {
    return readForAbsentUser(OWNER).value_or("");
}

bool isHashOf(const Credentials& user, const std::string& ownerHash) {
    return ownerHash.size() == OWNER_HASH_OCTETS && ownerHash == hashOf(user, ownerHash.substr(0, SALT_OCTETS));
}

bool setDataAside(const StoredData& data, IfFlashIsFull ifFull) {
    const auto aside = readForAbsentUser(ASIDE);
    if (aside && (data.ownerHash.empty() || !aside->starts_with(data.ownerHash)))
        return storeForAbsentUser(ASIDE, *aside, ifFull);
    return data.ownerHash.empty() || storeForAbsentUser(ASIDE, data.ownerHash + textOf(data), ifFull);
}

std::optional<StoredData> findDataSetAside(const Credentials& user) {
    const std::string file = readForAbsentUser(ASIDE).value_or("");
    return isHashOf(user, file.substr(0, OWNER_HASH_OCTETS)) ? storedDataIn(file.substr(OWNER_HASH_OCTETS))
                                                             : std::nullopt;
}

void deleteDataSetAside() {
    deleteForAbsentUser(ASIDE);
}

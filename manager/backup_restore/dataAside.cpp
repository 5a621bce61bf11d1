#include "manager/backup_restore/dataAside.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

namespace {

const std::string ASIDE = "aside", OWNER = "owner";

// A salt, and what it makes of a user's name and password. The data set aside begin with it.
constexpr size_t SALT_OCTETS = 16, HASH_OCTETS = 32, MARK_OCTETS = SALT_OCTETS + HASH_OCTETS;

std::string markOf(const Credentials& user, const std::string& salt) {
    constexpr int ITERATIONS = 20000;
    const std::string secret = user.extension + '\n' + user.password;
    std::string hash(HASH_OCTETS, 0);
    PKCS5_PBKDF2_HMAC(secret.data(), static_cast<int>(secret.size()), reinterpret_cast<const uint8_t*>(salt.data()),
                      static_cast<int>(salt.size()), ITERATIONS, EVP_sha256(), HASH_OCTETS,
                      reinterpret_cast<uint8_t*>(hash.data()));
    return salt + hash;
}

}  // namespace

void noteDataOwner(const Credentials& user) {
    std::string salt(SALT_OCTETS, 0);
    if (!readForAbsentUser(OWNER) && RAND_bytes(reinterpret_cast<uint8_t*>(salt.data()), SALT_OCTETS) == 1)
        keepForAbsentUser(OWNER, markOf(user, salt));
}

void forgetDataOwner() {
    dropForAbsentUser(OWNER);
}

std::string markOfDataOwner() {
    return readForAbsentUser(OWNER).value_or("");
}

bool isMarkOf(const Credentials& user, const std::string& mark) {
    return mark.size() == MARK_OCTETS && mark == markOf(user, mark.substr(0, SALT_OCTETS));
}

bool setDataAside(const KeptData& data, WithoutRoom withoutRoom) {
    const auto aside = readForAbsentUser(ASIDE);
    if (aside && (data.owner.empty() || !aside->starts_with(data.owner)))
        return keepForAbsentUser(ASIDE, *aside, withoutRoom);
    return data.owner.empty() || keepForAbsentUser(ASIDE, data.owner + textOf(data), withoutRoom);
}

std::optional<KeptData> dataAsideOf(const Credentials& user) {
    const std::string file = readForAbsentUser(ASIDE).value_or("");
    return isMarkOf(user, file.substr(0, MARK_OCTETS)) ? keptDataIn(file.substr(MARK_OCTETS)) : std::nullopt;
}

void dropDataAside() {
    dropForAbsentUser(ASIDE);
}

#include "manager/backup_restore/dataAside.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <mutex>

#include "core/log/eventLog.h"
#include "core/process/directories.h"
#include "core/process/fileStore.h"
#include "manager/data/backupFlags.h"
#include "platform/files/atomicWrite.h"
#include "platform/tasks/mutex.h"

namespace {

const std::string FILE_NAME = std::string(ABSENT_USERS) + "aside";

// The file begins with the salt and the mark that it makes of its user, in place of his password.
constexpr size_t SALT_OCTETS = 16, MARK_OCTETS = 32;

Mutex& fileMutex() {
    static auto& mutex = *new Mutex;
    return mutex;
}

std::string markOf(const Credentials& user, const std::string& salt) {
    constexpr int ITERATIONS = 20000;
    const std::string secret = user.extension + '\n' + user.password;
    std::string mark(MARK_OCTETS, 0);
    PKCS5_PBKDF2_HMAC(secret.data(), static_cast<int>(secret.size()), reinterpret_cast<const uint8_t*>(salt.data()),
                      static_cast<int>(salt.size()), ITERATIONS, EVP_sha256(), MARK_OCTETS,
                      reinterpret_cast<uint8_t*>(mark.data()));
    return mark;
}

}  // namespace

void setDataAside(const Credentials& user, const std::string& backupFile) {
    const std::lock_guard lock(fileMutex());
    if (user.extension.empty() || readWholeFile(FILE_NAME))
        return;
    std::string salt(SALT_OCTETS, 0);
    const bool isWritten = RAND_bytes(reinterpret_cast<uint8_t*>(salt.data()), SALT_OCTETS) == 1 &&
                           mkdirParents(FILE_NAME) == 0 &&
                           atomicWrite(phonePath(FILE_NAME), salt + markOf(user, salt) + backupFile);
    if (!isWritten)
        logFailure("The data of %s cannot be set aside", user.extension.c_str());
}

std::optional<UserData> dataAsideOf(const Credentials& user) {
    const std::lock_guard lock(fileMutex());
    const std::string file = readWholeFile(FILE_NAME).value_or("");
    const std::string salt = file.substr(0, SALT_OCTETS);
    if (file.size() <= SALT_OCTETS + MARK_OCTETS || file.substr(SALT_OCTETS, MARK_OCTETS) != markOf(user, salt))
        return std::nullopt;
    return parseBackupFile(std::string_view(file).substr(SALT_OCTETS + MARK_OCTETS));
}

void dropDataAside() {
    const std::lock_guard lock(fileMutex());
    remove_tree(FILE_NAME);
}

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

const std::string FOLDER = ABSENT_USERS, FILE_NAME = FOLDER + "aside", OWNER_FILE = FOLDER + "owner";

// In place of a user's name and password: a salt, and what it makes of them. The data set aside begin with it.
constexpr size_t SALT_OCTETS = 16, HASH_OCTETS = 32, MARK_OCTETS = SALT_OCTETS + HASH_OCTETS;

Mutex& fileMutex() {
    static auto& mutex = *new Mutex;
    return mutex;
}

std::string inMemory;  // the same file, as long as the flash cannot take it

std::string markOf(const Credentials& user, const std::string& salt) {
    constexpr int ITERATIONS = 20000;
    const std::string secret = user.extension + '\n' + user.password;
    std::string hash(HASH_OCTETS, 0);
    PKCS5_PBKDF2_HMAC(secret.data(), static_cast<int>(secret.size()), reinterpret_cast<const uint8_t*>(salt.data()),
                      static_cast<int>(salt.size()), ITERATIONS, EVP_sha256(), HASH_OCTETS,
                      reinterpret_cast<uint8_t*>(hash.data()));
    return salt + hash;
}

// Empty when there is no chance for a salt.
std::string newMarkOf(const Credentials& user) {
    std::string salt(SALT_OCTETS, 0);
    return RAND_bytes(reinterpret_cast<uint8_t*>(salt.data()), SALT_OCTETS) == 1 ? markOf(user, salt) : "";
}

bool write(const std::string& path, const std::string& content) {
    return mkdirParents(path) == 0 && atomicWrite(phonePath(path), content);
}

std::string readAside() {
    return readWholeFile(FILE_NAME).value_or(inMemory);
}

}  // namespace

void noteDataOwner(const Credentials& user) {
    const std::lock_guard lock(fileMutex());
    if (!readWholeFile(OWNER_FILE) && !write(OWNER_FILE, newMarkOf(user)))
        logWarning("Cannot write %s", OWNER_FILE.c_str());
}

void forgetDataOwner() {
    const std::lock_guard lock(fileMutex());
    remove_tree(OWNER_FILE);
}

bool setDataAside(const Credentials& user, const KeptData& data, WithoutRoom withoutRoom) {
    const std::lock_guard lock(fileMutex());
    if (readWholeFile(FILE_NAME))
        return true;
    const std::string mark = user.extension.empty() ? readWholeFile(OWNER_FILE).value_or("") : newMarkOf(user);
    if (mark.empty())
        return true;
    const std::string file = inMemory.empty() ? mark + textOf(data) : inMemory;
    const bool isWritten = write(FILE_NAME, file);
    if (!isWritten)
        logFailure("There is no room to set the user's data aside");
    if (isWritten || withoutRoom == WithoutRoom::inMemory)
        inMemory = isWritten ? "" : file;
    return isWritten;
}

std::optional<KeptData> dataAsideOf(const Credentials& user) {
    const std::lock_guard lock(fileMutex());
    const std::string file = readAside();
    if (file.size() <= MARK_OCTETS || !file.starts_with(markOf(user, file.substr(0, SALT_OCTETS))))
        return std::nullopt;
    return keptDataIn(std::string_view(file).substr(MARK_OCTETS));
}

void dropDataAside() {
    const std::lock_guard lock(fileMutex());
    remove_tree(FILE_NAME);
    inMemory.clear();
}

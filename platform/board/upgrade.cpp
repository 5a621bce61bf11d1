/*
 * Receives a software image in blocks, checks it while writing it to the file INCOMING, and
 * installs it in the inactive bank. Upgrade_Start() creates the single IncomingImage,
 * Upgrade_Write() feeds it, and Upgrade_Complete() moves the file to the bank and makes that bank
 * active. Names and versions of the banks are read once and kept, so an installation does not
 * change what runningSoftware() returns.
 */
#include "platform/board/upgrade.h"

#include <fcntl.h>
#include <openssl/evp.h>

#include <filesystem>
#include <fstream>
#include <memory>
#include <vector>

#include "platform/board/softwareImage.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/descriptor.h"
#include "platform/files/phonePath.h"
#include "platform/lifetime/neverDestroyed.h"

namespace {

constexpr char FACTORY_VERSION[] = "6_7104";  // of a bank that was never written
constexpr char FIRST_BANK[] = "bank1", SECOND_BANK[] = "bank2";
constexpr char ACTIVE[] = "active";  // a file with the name of the active bank
constexpr char INCOMING[] = "incoming";

MachinePath softwareFile(const std::string& name) {
    return phonePath("/VelorDir/software/" + name);
}

// Returns less than `count` octets if the file is shorter, and an empty string if it cannot be
// opened.
std::string readPrefix(const MachinePath& file, size_t count) {
    std::string text(count, 0);
    text.resize(std::ifstream(file, std::ios::binary).read(text.data(), static_cast<std::streamsize>(count)).gcount());
    return text;
}

std::string versionIn(const std::string& bank) {
    const auto header = ImageHeader::read(octetsOf(readPrefix(softwareFile(bank), ImageHeader::BYTES)));
    return header ? header->version : FACTORY_VERSION;
}

// The members are initialized in the order of their declaration, and the later ones use the
// earlier ones, so the order must stay.
struct Banks {
    // Reads 6 octets, one more than "bank2" has, so that a longer text does not match. If the file
    // is missing or holds anything else, the first bank is active.
    bool isSecondActive = readPrefix(softwareFile(ACTIVE), sizeof SECOND_BANK) == SECOND_BANK;
    std::string inactiveBank = isSecondActive ? FIRST_BANK : SECOND_BANK;
    std::string runningVersion = versionIn(isSecondActive ? SECOND_BANK : FIRST_BANK);
    std::string inactiveVersion = versionIn(inactiveBank);
};

Banks& banksAtStart() {
    static NeverDestroyed<Banks> banks;
    return *banks;
}

class IncomingImage {
public:
    IncomingImage(Descriptor file, std::optional<std::string> key) : m_file(std::move(file)), m_key(std::move(key)) {
        EVP_DigestInit(m_digest.get(), EVP_sha256());
    }
    // After a successful install(), the file has been renamed and this finds nothing to delete.
    ~IncomingImage() { unlink(softwareFile(INCOMING).c_str()); }

    UpgradeResult write(OctetView block) {
        // Each result other than UPGRADE_INCOMPLETE is final: later blocks are ignored and get the
        // same answer.
        if (m_result == UPGRADE_INCOMPLETE)
            m_result = handle(block);
        return m_result;
    }

    // The new image must be in flash before the file ACTIVE names its bank.
    bool install() const {
        const std::string& bank = banksAtStart().inactiveBank;
        const Descriptor folder(open(softwareFile("").c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
        // The order matters, and && stops at the first failure: first the contents reach the
        // flash, then the new name, then ACTIVE changes. Until that last step, the next start
        // still uses the old bank.
        return m_result == UPGRADE_COMPLETE && fsync(m_file.get()) == 0 &&
               rename(softwareFile(INCOMING).c_str(), softwareFile(bank).c_str()) == 0 && fsync(folder.get()) == 0 &&
               atomicWrite(softwareFile(ACTIVE), bank);
    }

private:
    UpgradeResult handle(OctetView block) {
        if (m_header)
            return handlePayload(block);
        OctetReader reader(block);
        // The header may be spread over several blocks. With blocks of 100 octets, the first gives
        // 100 of the 144, the second gives the other 44, and its remaining 56 are payload.
        m_headerOctets += reader.text(std::min(block.size(), ImageHeader::BYTES - m_headerOctets.size()));
        if (m_headerOctets.size() < ImageHeader::BYTES)
            return UPGRADE_INCOMPLETE;
        const OctetView octets = octetsOf(m_headerOctets);
        m_header = ImageHeader::read(octets);
        // The signature is checked before anything is written to the file.
        if (!m_header || (m_key && !isSignedBy(octets, *m_key)))
            return UPGRADE_BAD_IMAGE;
        if (m_header->version == banksAtStart().runningVersion)
            return UPGRADE_SAME_VERSION;
        // The header is stored too, because versionIn() later reads it from the bank.
        // handlePayload() is called even if nothing is left of the block, so that an image with an
        // empty payload can complete.
        return store(octets) ? handlePayload(reader.rest()) : UPGRADE_NOT_WRITTEN;
    }

    UpgradeResult handlePayload(OctetView block) {
        m_received += block.size();
        // Checked before storing, so octets beyond the announced length never reach the file.
        if (m_received > m_header->length)
            return UPGRADE_BAD_IMAGE;
        if (!store(block))
            return UPGRADE_NOT_WRITTEN;
        EVP_DigestUpdate(m_digest.get(), block.data(), block.size());
        if (m_received < m_header->length)
            return UPGRADE_INCOMPLETE;
        decltype(ImageHeader::digest) digest{};
        EVP_DigestFinal(m_digest.get(), digest.data(), nullptr);
        return digest == m_header->digest ? UPGRADE_COMPLETE : UPGRADE_BAD_IMAGE;
    }

    bool store(OctetView octets) const {
        return ::write(m_file.get(), octets.data(), octets.size()) == static_cast<ssize_t>(octets.size());
    }

    const Descriptor m_file;
    const std::optional<std::string> m_key;  // std::nullopt if unsigned images are allowed
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> m_digest{EVP_MD_CTX_new(), EVP_MD_CTX_free};
    std::string m_headerOctets;
    std::optional<ImageHeader> m_header;
    uint64_t m_received = 0;
    UpgradeResult m_result = UPGRADE_INCOMPLETE;
};

std::optional<IncomingImage>& incoming() {
    static NeverDestroyed<std::optional<IncomingImage>> image;
    return *image;
}

}  // namespace

std::string runningSoftware() {
    return banksAtStart().runningVersion;
}

std::string backupSoftware() {
    return banksAtStart().inactiveVersion;
}

void readSoftwareBanks() {
    banksAtStart() = {};
}

bool Upgrade_Start(bool allowsUnsigned) {
    constexpr size_t MAX_KEY_LENGTH = 4096;
    // Must come before the file is opened: the destructor of an unfinished image deletes INCOMING
    // by name, and would otherwise delete the new file.
    Upgrade_Cancel();
    const std::string key = readPrefix(phonePath(UPGRADE_KEY_FILE), MAX_KEY_LENGTH);
    if (key.empty() && !allowsUnsigned)
        return false;
    std::error_code ignored;
    std::filesystem::create_directories(softwareFile(""), ignored);
    Descriptor file(open(softwareFile(INCOMING).c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600));
    if (file)
        incoming().emplace(std::move(file), allowsUnsigned ? std::nullopt : std::optional(key));
    return incoming().has_value();
}

UpgradeResult Upgrade_Write(OctetView block) {
    return incoming() ? incoming()->write(block) : UPGRADE_NOT_WRITTEN;
}

bool Upgrade_Complete() {
    const bool isInstalled = incoming() && incoming()->install();
    Upgrade_Cancel();
    return isInstalled;
}

void Upgrade_Cancel() {
    incoming().reset();
}

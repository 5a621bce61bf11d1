#include "manager/vpn/log/vpnLogFile.h"

#include <openssl/evp.h>

#include <filesystem>
#include <fstream>

#include "core/log/blackBox.h"
#include "core/log/eventLog.h"
#include "platform/files/atomicWrite.h"
#include "platform/octets/octetWriter.h"

namespace {

constexpr size_t DIGEST = 12, SLOT_NUMBER_OFFSET = 16, HEADER = 20, SLOTS = 500, SLOT = 260, MAX_TEXT_LENGTH = 254;
constexpr size_t SIZE = HEADER + SLOTS * SLOT;

MachinePath logFile() {
    return phonePath("/VelorDir/customerdata/VPNLOG");
}

std::string digestOf(std::string image) {
    image.replace(0, DIGEST, DIGEST, '\0');
    std::string digest(EVP_MAX_MD_SIZE, '\0');
    EVP_Digest(image.data(), image.size(), reinterpret_cast<uint8_t*>(digest.data()), nullptr, EVP_md5(), nullptr);
    return digest.substr(0, DIGEST);
}

class Image {
public:
    explicit Image(std::string octets) : m_octets(std::move(octets)) {
        OctetReader reader(octetsOf(m_octets));
        reader.skip(SLOT_NUMBER_OFFSET);
        m_slot = reader.littleEndian(4) % SLOTS;
    }

    void add(const std::string& record) {
        const std::string current = text();
        const std::string more = (current.empty() || current.ends_with('\n') ? "<>" : "\n<>") + record;
        if (current.size() + more.size() <= MAX_TEXT_LENGTH) {
            set(m_slot, current + more);
        } else {
            m_slot = (m_slot + 1) % SLOTS;
            set(m_slot, record.substr(0, MAX_TEXT_LENGTH));
        }
        set((m_slot + 1) % SLOTS, "");
    }

    std::string finished() {
        const auto number = OctetWriter().littleEndian(m_slot, 4).take();
        m_octets.replace(SLOT_NUMBER_OFFSET, number.size(), textOf(number));
        m_octets.replace(0, DIGEST, digestOf(m_octets));
        return m_octets;
    }

private:
    std::string text() const { return m_octets.c_str() + HEADER + m_slot * SLOT; }
    void set(size_t slot, std::string content) {
        content.resize(SLOT);
        m_octets.replace(HEADER + slot * SLOT, SLOT, content);
    }

    std::string m_octets;
    size_t m_slot;
};

}  // namespace

void StoreNVRAMVPNLog() {
    Image image(LoadNVRAMVPNLog().value_or(std::string(SIZE, '\0')));
    const CBlackBox& recent = CBlackBox::getInstance();
    int slot = recent.GetRecentFirst() - 1;
    for (int left = recent.GetRecentCount(); left > 0; left--, slot = (slot + 1) % CircularLogFile::CAPACITY)
        if (const auto record = recent.ReadRecentRecord(slot))
            image.add(*record);
    if (!atomicWrite(logFile(), image.finished()))
        logFailure("Failed to write VPNLog to nvram");
}

std::optional<std::string> LoadNVRAMVPNLog() {
    std::string image(SIZE + 1, '\0');
    std::ifstream file(logFile(), std::ios::binary);
    if (!file)
        return std::nullopt;
    file.read(image.data(), static_cast<std::streamsize>(image.size()));
    image.resize(file.gcount());
    if (image.size() == SIZE && image.starts_with(digestOf(image)))
        return image;
    logWarning("The VPN log is damaged, and begins anew");
    std::error_code ignored;
    std::filesystem::remove(std::filesystem::path(logFile()), ignored);
    return std::nullopt;
}

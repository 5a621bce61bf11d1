#include "core/log/circularLogFile.h"

#include <array>
#include <cstdint>
#include <cstdio>
#include <fstream>

#include "platform/console/console.h"

namespace {

constexpr size_t HEADER_BYTES = 12;

void appendNumber(std::string& bytes, uint32_t number) {
    for (int shift = 0; shift < 32; shift += 8)
        bytes += static_cast<char>(number >> shift);
}

int readNumber(const char* bytes) {
    uint32_t number = 0;
    for (int i = 3; i >= 0; i--)
        number = number << 8 | static_cast<uint8_t>(bytes[i]);
    return static_cast<int>(number);
}

std::streamoff slotOffset(int slot) {
    return static_cast<std::streamoff>(HEADER_BYTES + (slot - 1) * CircularLogFile::RECORD_BYTES);
}

int slotAfter(int slot) {
    return slot == CircularLogFile::CAPACITY ? 1 : slot + 1;
}

}  // namespace

bool CircularLogFile::isValid(const Header& header) {
    const auto isSlot = [](int slot) { return slot >= 1 && slot <= CAPACITY; };
    if (header.count < 0 || header.count > CAPACITY || !isSlot(header.first) || !isSlot(header.last))
        return false;
    return header.count == 0 || (header.first + header.count - 2) % CAPACITY + 1 == header.last;
}

CircularLogFile::Header CircularLogFile::advanced(const Header& header) {
    if (header.count == 0)
        return {1, 1, 1};
    if (header.count == CAPACITY)
        return {CAPACITY, slotAfter(header.first), header.first};
    return {header.count + 1, header.first, slotAfter(header.last)};
}

std::string CircularLogFile::encoded(const Header& header) {
    std::string bytes;
    appendNumber(bytes, header.count);
    appendNumber(bytes, header.first);
    appendNumber(bytes, header.last);
    return bytes;
}

void CircularLogFile::clear() {
    std::lock_guard lock(m_mutex);
    m_header = {};
    std::ofstream file(m_path, std::ios::binary | std::ios::trunc);
    if (!(file << encoded(m_header) << std::flush))
        printLine("ERROR: Unable to create %s.", m_path.c_str());
}

bool CircularLogFile::load() {
    std::lock_guard lock(m_mutex);
    std::ifstream file(m_path, std::ios::binary);
    std::array<char, HEADER_BYTES> bytes;
    if (!file.read(bytes.data(), bytes.size()))
        return false;
    const Header header{readNumber(&bytes[0]), readNumber(&bytes[4]), readNumber(&bytes[8])};
    if (!isValid(header)) {
        printLine("ERROR: %s is damaged.", m_path.c_str());
        return false;
    }
    m_header = header;
    return true;
}

void CircularLogFile::append(std::string_view record) {
    std::string bytes(record.substr(0, RECORD_BYTES));
    bytes.resize(RECORD_BYTES);

    std::lock_guard lock(m_mutex);
    const Header next = advanced(m_header);
    std::fstream file(m_path, std::ios::binary | std::ios::in | std::ios::out);
    file.seekp(slotOffset(next.last));
    file << bytes << std::flush;
    file.seekp(0);
    if (file << encoded(next) << std::flush)
        m_header = next;
    else
        printLine("ERROR: Unable to open %s file to write.", m_path.c_str());
}

std::optional<std::string> CircularLogFile::read(int index) const {
    std::lock_guard lock(m_mutex);
    if (index < 0 || index >= m_header.count)
        return std::nullopt;
    std::ifstream file(m_path, std::ios::binary);
    std::string record(RECORD_BYTES, '\0');
    file.seekg(slotOffset(index + 1));
    if (!file.read(record.data(), record.size()))
        return std::nullopt;
    record.resize(record.find('\0') == std::string::npos ? RECORD_BYTES : record.find('\0'));
    return record;
}

int CircularLogFile::count() const {
    std::lock_guard lock(m_mutex);
    return m_header.count;
}

int CircularLogFile::first() const {
    std::lock_guard lock(m_mutex);
    return m_header.first;
}

int CircularLogFile::last() const {
    std::lock_guard lock(m_mutex);
    return m_header.last;
}

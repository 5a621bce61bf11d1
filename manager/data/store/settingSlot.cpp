#include "manager/data/store/settingSlot.h"

#include <algorithm>
#include <cstring>

namespace {

size_t wordsFor(DataValueType type) {
    switch (type) {
        case ASCII_STR_DATA:
            return 32;
        case UNICODE_STR_DATA:
            return 64;
        case INT_ARRAY_DATA:
            return 5;
        case IPV6ADDR_DATA:
            return 2;
        default:
            return 0;
    }
}

template <typename Value>
Value copied(const void* source, size_t bytes) {
    Value value{};
    if constexpr (requires { value.resize(1); })
        value.resize(bytes / sizeof value[0]);
    std::memcpy(value.data(), source, std::min(bytes, value.size() * sizeof value[0]));
    return value;
}

}  // namespace

SettingSlot::SettingSlot(DataValueType type)
    : m_type(type), m_capacity(wordsFor(type)), m_words(std::make_unique<std::atomic<uint64_t>[]>(m_capacity)) {
    if (type == INT_ARRAY_DATA || type == IPV6ADDR_DATA)
        m_numberOrLength = type == INT_ARRAY_DATA ? sizeof(SettingArray) : sizeof(IPv6Bytes);
}

bool SettingSlot::load(SettingValue& value) const {
    if (m_capacity == 0) {
        value = number();
        return true;
    }
    Words words;
    uint32_t bytes;
    if (!read(words, bytes))
        return false;
    if (m_type == ASCII_STR_DATA)
        value = copied<std::string>(words, bytes);
    else if (m_type == UNICODE_STR_DATA)
        value = copied<std::u16string>(words, bytes);
    else if (m_type == INT_ARRAY_DATA)
        value = copied<SettingArray>(words, bytes);
    else
        value = copied<IPv6Bytes>(words, bytes);
    return true;
}

void SettingSlot::store(const SettingValue& value) {
    if (auto* number = std::get_if<uint32_t>(&value))
        m_numberOrLength.store(*number, std::memory_order_release);
    else if (auto* text = std::get_if<std::string>(&value))
        write(text->data(), text->size());
    else if (auto* wide = std::get_if<std::u16string>(&value))
        write(wide->data(), wide->size() * sizeof(char16_t));
    else if (auto* array = std::get_if<SettingArray>(&value))
        write(array->data(), sizeof *array);
    else
        write(std::get<IPv6Bytes>(value).data(), sizeof(IPv6Bytes));
}

// Every word is stored with release order, so that a reader that sees a word of a newer value also sees its version.
bool SettingSlot::read(Words& words, uint32_t& bytes) const {
    for (int attempt = 0; attempt < 16; ++attempt) {
        uint32_t version = m_version.load(std::memory_order_acquire);
        if (version & 1)
            continue;
        bytes = m_numberOrLength.load(std::memory_order_acquire);
        for (size_t i = 0; i < (bytes + 7) / 8; ++i)
            words[i] = m_words[i].load(std::memory_order_acquire);
        if (m_version.load(std::memory_order_relaxed) == version)
            return true;
    }
    return false;
}

void SettingSlot::write(const void* source, size_t bytes) {
    bytes = std::min(bytes, m_capacity * 8);
    Words words{};
    std::memcpy(words, source, bytes);
    uint32_t version = m_version.load(std::memory_order_relaxed);
    m_version.store(version + 1, std::memory_order_relaxed);
    m_numberOrLength.store(static_cast<uint32_t>(bytes), std::memory_order_release);
    for (size_t i = 0; i < (bytes + 7) / 8; ++i)
        m_words[i].store(words[i], std::memory_order_release);
    m_version.store(version + 2, std::memory_order_release);
}

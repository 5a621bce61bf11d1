// Keeps one value. Any task can read it, nearly always without a lock.
#pragma once

#include <atomic>
#include <memory>

#include "manager/data/dataTag.h"
#include "manager/data/settingValue.h"

class SettingSlot {
public:
    explicit SettingSlot(DataValueType type);

    uint32_t number() const { return m_head.load(std::memory_order_acquire); }  // only for a value that is a number

    // False: the value could not be read, because another task is changing it. The caller then takes the lock that all
    // tasks hold while they change values, and calls again.
    bool load(SettingValue& value) const;

    void store(const SettingValue& value);  // only while the caller holds that lock

private:
    static constexpr size_t MAX_WORDS = 64;
    using Words = uint64_t[MAX_WORDS];

    bool read(Words& words, uint32_t& bytes) const;
    void write(const void* source, size_t bytes);

    DataValueType m_type;
    size_t m_capacity;                   // in words
    std::atomic<uint32_t> m_head{0};     // the value if it is a number, else how many bytes of m_words it uses
    std::atomic<uint32_t> m_version{0};  // odd while the value is being changed
    std::unique_ptr<std::atomic<uint64_t>[]> m_words;
};

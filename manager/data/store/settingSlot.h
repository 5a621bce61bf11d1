// Stores one value, which can be read from any thread and usually without a lock (a seqlock).
#pragma once

#include <atomic>
#include <memory>

#include "manager/data/dataTag.h"
#include "manager/data/settingValue.h"

class SettingSlot {
public:
    explicit SettingSlot(DataValueType type);

    uint32_t number() const { return m_head.load(std::memory_order_acquire); }  // only for a value that is a number

    // Returns false if another task is changing the value. The caller must then take the writers' lock, and call again.
    bool load(SettingValue& value) const;

    void store(const SettingValue& value);  // call only with the writers' lock held

private:
    static constexpr size_t MAX_WORDS = 64;
    using Words = uint64_t[MAX_WORDS];

    bool read(Words& words, uint32_t& bytes) const;
    void write(const void* source, size_t bytes);

    DataValueType m_type;
    size_t m_capacity;                   // in words
    std::atomic<uint32_t> m_head{0};     // the value if it is a number, otherwise its length in bytes
    std::atomic<uint32_t> m_version{0};  // odd while the value is being changed
    std::unique_ptr<std::atomic<uint64_t>[]> m_words;
};

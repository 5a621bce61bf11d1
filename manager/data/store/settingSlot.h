// Stores the value of one setting. Any thread can read it, usually without a lock: this is a seqlock.
#pragma once

#include <atomic>
#include <memory>

#include "manager/data/dataTag.h"
#include "manager/data/settingValue.h"

class SettingSlot {
public:
    explicit SettingSlot(DataValueType type);

    // Only for a value that is a number.
    uint32_t number() const { return m_numberOrLength.load(std::memory_order_acquire); }

    // Returns false if another task is changing the value. The caller must then take the writers' lock, and call again.
    bool load(SettingValue& value) const;

    void store(const SettingValue& value);  // call only with the writers' lock held

private:
    static constexpr size_t MAX_WORDS = 64;
    using Words = uint64_t[MAX_WORDS];

    bool read(Words& words, uint32_t& bytes) const;
    void write(const void* source, size_t bytes);

    DataValueType m_type;
    size_t m_capacity;                          // in words
    std::atomic<uint32_t> m_numberOrLength{0};  // the value itself if it is a number, otherwise its length in bytes
    std::atomic<uint32_t> m_version{0};         // odd while the value is being changed
    std::unique_ptr<std::atomic<uint64_t>[]> m_words;
};

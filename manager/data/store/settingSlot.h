// Where the store keeps one value: a place that tasks read without a lock while another one writes.
#pragma once

#include <atomic>
#include <memory>

#include "manager/data/dataTag.h"
#include "manager/data/settingValue.h"

class SettingSlot {
public:
    explicit SettingSlot(DataValueType type);

    uint32_t number() const { return m_head.load(std::memory_order_acquire); }

    // False: someone writes it all the time, or has been interrupted while writing. The reader then takes the writers'
    // lock and reads again, which lets an interrupted writer of lower priority finish.
    bool load(SettingValue& value) const;

    void store(const SettingValue& value);  // one writer at a time

private:
    static constexpr size_t MAX_WORDS = 64;
    using Words = uint64_t[MAX_WORDS];

    bool read(Words& words, uint32_t& bytes) const;
    void write(const void* source, size_t bytes);

    DataValueType m_type;
    size_t m_capacity;                   // in words
    std::atomic<uint32_t> m_head{0};     // the number itself, or the bytes in use
    std::atomic<uint32_t> m_version{0};  // odd while being written
    std::unique_ptr<std::atomic<uint64_t>[]> m_words;
};

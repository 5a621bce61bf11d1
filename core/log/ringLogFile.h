// A log of the last 500 texts in one file of fixed size, which SNMP and the VPN log read back.
//
// The file holds three little-endian numbers (count, slot of the oldest record, slot of the newest, slots from 1) and
// then 500 slots of 255 bytes, padded with zeros.
#pragma once

#include <mutex>
#include <optional>
#include <string>
#include <string_view>

#include "platform/files/phonePath.h"
#include "platform/tasks/mutex.h"

class RingLogFile {
public:
    static constexpr int CAPACITY = 500;
    static constexpr size_t RECORD_BYTES = 255;

    explicit RingLogFile(MachinePath path) : m_path(std::move(path)) {}

    void clear();  // makes the file, or empties it
    bool load();   // goes on with the file that is there; false when there is none or it is damaged

    void append(std::string_view record);

    // The record of slot index + 1. Readers that want the order of time start from first().
    std::optional<std::string> read(int index) const;
    int count() const;
    int first() const;
    int last() const;

private:
    struct Header {
        int count = 0;
        int first = 1;
        int last = 1;
    };
    static bool isValid(const Header& header);
    static Header advanced(const Header& header);
    static std::string encoded(const Header& header);

    mutable Mutex m_mutex;
    const MachinePath m_path;
    Header m_header;
};

// A number that outlives a restart at once, unlike a setting. It begins with 0.
#pragma once

#include <cstdint>
#include <string>

class LastingNumber {
public:
    explicit LastingNumber(std::string path);
    LastingNumber& operator=(uint32_t number);
    operator uint32_t() const { return m_number; }

private:
    const std::string m_path;
    uint32_t m_number;
};

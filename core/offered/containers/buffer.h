// A buffer of bytes that grows as needed.
#pragma once

#include <cstdint>
#include <vector>

class CBuffer {
public:
    CBuffer() = default;
    explicit CBuffer(int size) : m_bytes(size > 0 ? size : 0) {}  // filled with zeros

    void Copy(const void* bytes, int size) {  // replaces the old contents
        m_bytes = copyOf(bytes, size);
    }
    void Append(const void* bytes, int size) {
        const std::vector<uint8_t> added = copyOf(bytes, size);  // a copy, since `bytes` may point into this buffer
        m_bytes.insert(m_bytes.end(), added.begin(), added.end());
    }
    void Clear() { m_bytes.clear(); }
    void Swap(CBuffer& other) { m_bytes.swap(other.m_bytes); }
    int size() const { return static_cast<int>(m_bytes.size()); }
    uint8_t* data() { return m_bytes.data(); }

private:
    static std::vector<uint8_t> copyOf(const void* bytes, int size) {
        const auto* first = static_cast<const uint8_t*>(bytes);
        return first && size > 0 ? std::vector<uint8_t>(first, first + size) : std::vector<uint8_t>();
    }

    std::vector<uint8_t> m_bytes;
};

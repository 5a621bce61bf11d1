// Owns a file descriptor, and closes it in the destructor.
#pragma once

#include <unistd.h>

#include <utility>

class Descriptor {
public:
    Descriptor() = default;
    explicit Descriptor(int descriptor) : m_descriptor(descriptor) {}
    Descriptor(Descriptor&& other) noexcept : m_descriptor(other.release()) {}
    // Swapping leaves the old descriptor to `other`, whose destructor closes it, so it may stay
    // open longer than the assignment.
    Descriptor& operator=(Descriptor&& other) noexcept {
        std::swap(m_descriptor, other.m_descriptor);
        return *this;
    }
    ~Descriptor() {
        if (m_descriptor >= 0)
            close(m_descriptor);
    }

    explicit operator bool() const { return m_descriptor >= 0; }
    int get() const { return m_descriptor; }
    // After this the object owns nothing, and the caller has to close the descriptor.
    int release() { return std::exchange(m_descriptor, -1); }

private:
    int m_descriptor = -1;
};

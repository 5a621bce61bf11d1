// While this object exists, the calling thread has an alternate signal stack, for handlers with SA_ONSTACK. So the
// crash handler can run even after a stack overflow.
#pragma once

#include <csignal>
#include <cstddef>

class SignalStack {
public:
    SignalStack() {
        stack_t present{};
        if (::sigaltstack(nullptr, &present) != 0 || !(present.ss_flags & SS_DISABLE))
            return;  // a sanitizer has installed one already
        const stack_t room{.ss_sp = m_room, .ss_flags = 0, .ss_size = sizeof m_room};
        m_isInUse = ::sigaltstack(&room, nullptr) == 0;
    }
    ~SignalStack() {
        const stack_t none{.ss_sp = nullptr, .ss_flags = SS_DISABLE, .ss_size = 0};
        if (m_isInUse)
            ::sigaltstack(&none, nullptr);
    }
    SignalStack(const SignalStack&) = delete;
    SignalStack& operator=(const SignalStack&) = delete;

private:
    bool m_isInUse = false;
    std::byte m_room[64 << 10];  // the kernel allocates its pages on first use
};

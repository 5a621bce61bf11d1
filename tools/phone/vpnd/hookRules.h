// The kernel's rules that bring the interface's packets into the queue, for as long as this object lives.
//
// When the daemon is killed they stay, and every packet is dropped: nothing leaves in the clear. The next one finds
// them there and serves them from its first moment on.
#pragma once

#include <cstdint>
#include <string>

class HookRules {
public:
    static constexpr uint16_t QUEUE = 7;

    explicit HookRules(std::string interface) : m_interface(std::move(interface)) {}
    ~HookRules();
    HookRules(const HookRules&) = delete;
    HookRules& operator=(const HookRules&) = delete;

    bool set();

private:
    const std::string m_interface;
};

// The kernel's rules that bring the interface's packets into the queue, for as long as this object lives.
//
// When the daemon is killed they stay, and every packet is dropped: nothing leaves in the clear.
#pragma once

#include <cstdint>
#include <string>

class HookRules {
public:
    static constexpr uint16_t QUEUE = 7;

    explicit HookRules(std::string interface);  // without those that a killed daemon has left
    ~HookRules();
    HookRules(const HookRules&) = delete;
    HookRules& operator=(const HookRules&) = delete;

    bool set();

private:
    void remove() const;

    const std::string m_interface;
};

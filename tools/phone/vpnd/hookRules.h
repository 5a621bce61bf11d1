// Sets the kernel's rules that put the interface's packets into the queue, and removes them when the object is
// destroyed.
//
// If "vpnd" is killed, the rules stay and every packet is dropped, so that none leaves in clear text. The next "vpnd"
// takes the rules over.
#pragma once

#include <cstdint>
#include <string>

class HookRules {
public:
    static constexpr uint16_t QUEUE = 7;  // the number of the kernel's queue

    explicit HookRules(std::string interface) : m_interface(std::move(interface)) {}
    ~HookRules();
    HookRules(const HookRules&) = delete;
    HookRules& operator=(const HookRules&) = delete;

    bool set();  // false: the kernel has refused them

private:
    const std::string m_interface;
};

// Sets the kernel's rules that put the interface's packets into the queue. The destructor removes them, with those that
// an earlier "vpnd" has left.
//
// If "vpnd" is killed, the rules stay. Until another "vpnd" reads the queue or removes the rules, every packet is
// dropped, so that none leaves in clear text.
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

    bool set();  // false: not all rules could be set

private:
    const std::string m_interface;
};

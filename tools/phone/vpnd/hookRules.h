// The packet filter rules that queue the interface's packets. The destructor removes them, including those left behind
// by a previous "vpnd".
//
// If "vpnd" is killed, the rules remain. Every packet is then dropped until another "vpnd" reads the queue or removes
// the rules, so that no packet is sent in clear text.
#pragma once

#include <cstdint>
#include <string>

class HookRules {
public:
    static constexpr uint16_t QUEUE = 7;  // the queue number for the kernel

    explicit HookRules(std::string interface) : m_interface(std::move(interface)) {}
    ~HookRules();
    HookRules(const HookRules&) = delete;
    HookRules& operator=(const HookRules&) = delete;

    bool set();  // returns false if any rule could not be set

private:
    const std::string m_interface;
};

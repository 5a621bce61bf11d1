#include "tools/vpnd/hookRules.h"

#include <fcntl.h>
#include <sys/wait.h>

#include <vector>

#include "platform/files/descriptor.h"
#include "platform/programs/program.h"

namespace {

using Words = std::vector<std::string>;

struct Rule {
    const char* table;
    const char* chain;
    Words condition;
};

// Before connection tracking and behind it, so that it only sees what is inside the tunnel.
std::vector<Rule> rulesFor(const std::string& interface) {
    const Words queue{"-j", "NFQUEUE", "--queue-num", std::to_string(HookRules::QUEUE)};
    const auto queued = [&](Words condition) {
        condition.insert(condition.end(), queue.begin(), queue.end());
        return condition;
    };
    return {
        {"raw", "PREROUTING", queued({"-i", interface})},
        // It matches nothing, but has the kernel put fragments together before the queue.
        {"raw", "PREROUTING", {"-i", "none", "-m", "socket"}},
        {"mangle", "OUTPUT", queued({"-o", interface})},
        // The phone's packets to itself, by which it tests the tunnel.
        {"mangle", "OUTPUT", queued({"-o", "lo", "-p", "udp", "--dport", "1645"})},
    };
}

bool iptables(const Rule& rule, const char* action) {
    Words command{"iptables", "-w", "-t", rule.table, action, rule.chain};
    command.insert(command.end(), rule.condition.begin(), rule.condition.end());
    static const Descriptor nowhere(open("/dev/null", O_WRONLY | O_CLOEXEC));
    const bool isRemoval = action == std::string("-D");  // it complains when there is none
    const pid_t child = startProgram(command, -1, isRemoval ? nowhere.get() : -1);
    int status = -1;
    return child != -1 && waitpid(child, &status, 0) == child && status == 0;
}

}  // namespace

HookRules::HookRules(std::string interface) : m_interface(std::move(interface)) {
    remove();
}

HookRules::~HookRules() {
    remove();
}

bool HookRules::set() {
    for (const Rule& rule : rulesFor(m_interface))
        if (!iptables(rule, "-I"))
            return false;
    return true;
}

void HookRules::remove() const {
    for (const Rule& rule : rulesFor(m_interface))
        while (iptables(rule, "-D")) {
        }
}

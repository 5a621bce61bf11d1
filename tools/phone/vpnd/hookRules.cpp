#include "tools/phone/vpnd/hookRules.h"

#include <fcntl.h>
#include <sys/wait.h>

#include <vector>

#include "platform/files/descriptor.h"
#include "platform/programs/program.h"

namespace {

struct Rule {
    std::string table;
    std::string chain;
    std::string condition;
};

// Before connection tracking and behind it, so that it only sees what is inside the tunnel. The phone waits for a
// packet of the last one.
std::vector<Rule> rulesFor(const std::string& interface) {
    const std::string queue = " -j NFQUEUE --queue-num " + std::to_string(HookRules::QUEUE);
    return {
        {"raw", "PREROUTING", "-i " + interface + queue},
        // It matches nothing, but has the kernel put fragments together before the queue.
        {"raw", "PREROUTING", "-i none -m socket"},
        {"mangle", "OUTPUT", "-o " + interface + queue},
        // The phone's packets to itself, by which it tests hook and tunnel.
        {"mangle", "OUTPUT", "-o lo -p udp --dport 1645" + queue},
    };
}

// By one program for all, which is many times faster than one for each. False when any of them is refused.
bool iptables(const std::vector<Rule>& rules, const char* action, int errors = -1) {
    std::string text;
    for (const Rule& rule : rules)
        text += "*" + rule.table + "\n" + action + " " + rule.chain + " " + rule.condition + "\nCOMMIT\n";
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0)
        return false;
    const Descriptor reader(ends[0]);
    Descriptor writer(ends[1]);
    const bool isWritten = write(writer.get(), text.data(), text.size()) == static_cast<ssize_t>(text.size());
    writer = {};
    const std::string input = "/proc/" + std::to_string(getpid()) + "/fd/" + std::to_string(reader.get());
    const pid_t child = startProgram({"iptables-restore", "-w", "--noflush", input}, -1, errors);
    int status = -1;
    return isWritten && child != -1 && waitpid(child, &status, 0) == child && status == 0;
}

}  // namespace

HookRules::~HookRules() {
    const Descriptor nowhere(open("/dev/null", O_WRONLY | O_CLOEXEC));  // the last try finds none any more
    for (const Rule& rule : rulesFor(m_interface))
        while (iptables({rule}, "-D", nowhere.get())) {
        }
}

bool HookRules::set() {
    return iptables(rulesFor(m_interface), "-I");
}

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

// Incoming packets are queued before connection tracking, outgoing ones after it, so that connection tracking only sees
// the packets inside the tunnel. The last rule must remain last: its first packet tells the phone that all are set.
std::vector<Rule> rulesFor(const std::string& interface) {
    const std::string queue = " -j NFQUEUE --queue-num " + std::to_string(HookRules::QUEUE);
    return {
        {"raw", "PREROUTING", "-i " + interface + queue},
        // Never matches, but makes the kernel reassemble fragments before they are queued.
        {"raw", "PREROUTING", "-i none -m socket"},
        {"mangle", "OUTPUT", "-o " + interface + queue},
        // Packets from the phone to itself, with which it tests the tunnel.
        {"mangle", "OUTPUT", "-o lo -p udp --dport 1645" + queue},
    };
}

// Runs a single program for all rules, which is much faster than one for each. Returns false if a rule has failed.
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
    // Hides the error of the last attempt, which finds no rule.
    const Descriptor nowhere(open("/dev/null", O_WRONLY | O_CLOEXEC));
    for (const Rule& rule : rulesFor(m_interface))
        while (iptables({rule}, "-D", nowhere.get())) {
        }
}

bool HookRules::set() {
    return iptables(rulesFor(m_interface), "-I");
}

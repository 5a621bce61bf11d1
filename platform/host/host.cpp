/*
 * Creates the one Host of the process on the first call of host() and returns the same object from
 * then on. Later changes of PHONE_HOST have no effect.
 */
#include "platform/host/host.h"

#include <cstdlib>
#include <string_view>

#include "platform/console/console.h"
#include "platform/host/boardHost.h"
#include "platform/host/namespaceHost.h"
#include "platform/host/simulatorHost.h"

namespace {

// Never destroyed: tasks still run at exit.
Host* makeHost(std::string_view name) {
    if (name == "board")
        return new BoardHost;
    if (name == "namespace") {
        if (NamespaceHost::isPossible())
            return new NamespaceHost;
        printLine("This is the network of the machine: the phone stays a guest in it.");
    }
    return new SimulatorHost;
}

}  // namespace

Host& host() {
    static Host& chosen = []() -> Host& {
        const char* name = std::getenv("PHONE_HOST");
        // A string_view must not be made from a null pointer. Unset, like any unknown name,
        // selects SimulatorHost.
        return *makeHost(name ? name : "");
    }();
    return chosen;
}

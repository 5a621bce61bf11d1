#include "platform/host.h"

#include <cstdlib>
#include <string_view>

#include "platform/host/boardHost.h"
#include "platform/host/deskHost.h"

Host& host() {
    static Host& chosen = []() -> Host& {
        const char* name = std::getenv("PHONE_HOST");
        if (name && std::string_view(name) == "board")
            return *new BoardHost;  // lives as long as the process, whose tasks use it to the end
        return *new DeskHost;
    }();
    return chosen;
}

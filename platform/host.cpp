#include "platform/host.h"

#include <cstdlib>
#include <string_view>

bool hostIsBoard() {
    static const bool board = [] {
        const char* host = std::getenv("PHONE_HOST");
        return host && std::string_view(host) == "board";
    }();
    return board;
}

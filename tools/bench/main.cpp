// The program behind ./bench: hands its arguments to the phone and prints the answer.
#include <cstdio>

#include "platform/desk/deskDoor.h"
#include "platform/files/phonePath.h"

int main(int argumentCount, char** arguments) {
    constexpr int REFUSED = 1, NO_PHONE = 2;
    const auto answer = askPhone({arguments + 1, arguments + argumentCount});
    if (!answer) {
        std::fprintf(stderr, "No phone answers at %s. Start one with ./run\n", phonePath("/").c_str());
        return NO_PHONE;
    }
    std::FILE* out = answer->done ? stdout : stderr;
    const bool written = std::fwrite(answer->content.data(), 1, answer->content.size(), out) == answer->content.size();
    return answer->done && written && std::fflush(out) == 0 ? 0 : REFUSED;
}

// The program behind ./bench: hands its arguments to the phone and prints the answer.
#include <cstdio>
#include <cstdlib>

#include "platform/simulator/simulatorSocket.h"

int main(int argumentCount, char** arguments) {
    constexpr int REFUSED = 1, NO_PHONE = 2;
    const char* const root = std::getenv("PHONE_ROOT") ? std::getenv("PHONE_ROOT") : "phone";
    const auto answer = queryPhone(root, {arguments + 1, arguments + argumentCount});
    if (!answer) {
        std::fprintf(stderr, "No phone answers at %s. Start one with ./run\n", root);
        return NO_PHONE;
    }
    std::FILE* out = answer->done ? stdout : stderr;
    const bool written = std::fwrite(answer->content.data(), 1, answer->content.size(), out) == answer->content.size();
    return answer->done && written && std::fflush(out) == 0 ? 0 : REFUSED;
}

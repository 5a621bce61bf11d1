// The program that ./bench runs: sends its arguments to the phone and prints the reply.
#include <cstdio>
#include <cstdlib>

#include "platform/simulator/simulatorSocket.h"

int main(int argumentCount, char** arguments) {
    constexpr int REFUSED = 1, NO_PHONE = 2;
    const char* const root = std::getenv("PHONE_ROOT") ? std::getenv("PHONE_ROOT") : "phone";
    const auto reply = queryPhone(root, {arguments + 1, arguments + argumentCount});
    if (!reply) {
        std::fprintf(stderr, "No phone answers at %s. Start one with ./run\n", root);
        return NO_PHONE;
    }
    std::FILE* out = reply->done ? stdout : stderr;
    const bool written = std::fwrite(reply->content.data(), 1, reply->content.size(), out) == reply->content.size();
    return reply->done && written && std::fflush(out) == 0 ? 0 : REFUSED;
}

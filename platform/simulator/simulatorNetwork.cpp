/*
 * Reads its variables through given(), which returns an empty string for an unset one, and for all
 * of them if the phone sets its own address.
 */
#include "platform/simulator/simulatorNetwork.h"

#include <cstdlib>

#include "platform/host/host.h"

namespace {

std::string given(const char* variable) {
    const char* value = host().ownsNetwork() ? nullptr : std::getenv(variable);
    return value ? value : "";
}

}  // namespace

std::optional<SocketAddress> simulatorAddress() {
    const auto address = SocketAddress::of(given("PHONE_ADDRESS"), 0);
    return address && address->family() == AF_INET ? address : std::nullopt;
}

std::string simulatorSiteOption() {
    const std::string server = given("PHONE_SERVER"), settings = given("PHONE_OPTION");
    if (server.empty())
        return settings;
    // The comma appears only if settings follow.
    return "MCIPADD=" + server + (settings.empty() ? "" : "," + settings);
}

// Runs a VPN gateway (strongSwan's charon) in the network of a test. See tests/support/phoneNetwork.h.
#pragma once

#include <csignal>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform/programs/childProgram.h"
#include "platform/programs/program.h"
#include "tests/support/soon.h"

// Settings by their names in gatewaySettings.sh, which has the default values.
using GatewaySettings = std::map<std::string, std::string>;

class VpnGateway {
public:
    using Command = std::vector<std::string>;
    // Returns the command that runs the given one in the network of the gateway.
    using Place = std::function<Command(const Command&)>;

    VpnGateway(std::filesystem::path folder, Place place) : m_folder(std::move(folder)), m_place(std::move(place)) {}

    void start(const GatewaySettings& settings) {
        std::filesystem::create_directories(m_folder);
        write("strongswan.conf", print({"charon", m_folder}));
        const std::string run =
            "mount -t tmpfs none /run && STRONGSWAN_CONF=" + (m_folder / "strongswan.conf").string() +
            " exec /usr/lib/ipsec/charon >/dev/null 2>&1";
        m_charon = ChildProgram(m_place({"unshare", "--mount", "sh", "-c", run}));
        soon([&] { return std::filesystem::exists(m_folder / "vici"); });
        load(settings);
    }
    void stop() {
        m_charon.terminate();
        std::filesystem::remove(m_folder / "vici");
    }

    void kill() {  // as in a power failure
        m_charon.signal(SIGKILL);
        stop();
    }

    void load(const GatewaySettings& settings) {  // replaces all settings of the running gateway
        write("swanctl.conf", print({"tunnel"}, settings));
        control({"--load-all", "-f", (m_folder / "swanctl.conf").string()});
    }

    std::string control(Command arguments) const {  // runs swanctl, and returns its output
        arguments.insert(arguments.begin(), {"sh", "-c", "exec \"$@\" 2>/dev/null", "sh", "swanctl"});
        arguments.insert(arguments.end(), {"-u", socket()});
        std::string output;
        runProgram(m_place(arguments), output);
        return output;
    }
    std::string tunnels() const { return control({"-l"}); }  // in the format of swanctl
    // Returns the log of all runs of the gateway.
    std::string log() const {
        std::ifstream file(m_folder / "charon.log");
        return {std::istreambuf_iterator(file), {}};
    }
    // Writes a certificate or key for the next load(), for example to "x509ca/site.pem" or "private/gateway.pem".
    void keep(const std::string& name, const std::string& text) const {
        std::filesystem::create_directories((m_folder / name).parent_path());
        write(name, text);
    }

private:
    // Runs gatewaySettings.sh, whose path is GATEWAY_SETTINGS, with the arguments `what`, and returns its output.
    static std::string print(Command what, const GatewaySettings& settings = {}) {
        Command command = {"env"};
        for (const auto& [name, value] : settings)
            command.push_back(name + "=" + value);
        command.push_back(GATEWAY_SETTINGS);
        command.insert(command.end(), what.begin(), what.end());
        std::string printed;
        runProgram(command, printed);
        return printed;
    }
    std::string socket() const { return "unix://" + (m_folder / "vici").string(); }
    void write(const std::string& name, const std::string& text) const { std::ofstream(m_folder / name) << text; }

    const std::filesystem::path m_folder;
    const Place m_place;
    ChildProgram m_charon;
};

// A VPN gateway at the switch of a PhoneNetwork: strongSwan's charon, with the settings of one test.
#pragma once

#include <csignal>
#include <filesystem>
#include <fstream>
#include <functional>
#include <string>
#include <vector>

#include "platform/programs/childProgram.h"
#include "platform/programs/program.h"
#include "tests/support/soon.h"

// In the words of swanctl.conf, a setting a line. The phone is "anna" with "sesam", the group's secret "groupsecret".
struct GatewaySettings {
    std::string proposals = "aes128-sha1-modp1024";
    std::string pools = "pools = phones";  // empty: it lends no address
    std::string connection;                // further ones of the connection, and below of its parts
    std::string local = "auth = psk";
    std::string remote = "auth = psk";
    std::string xauth = "remote-x { auth = xauth\n }";  // empty: none
    std::string espProposals = "aes128-sha1";
    std::string child;
    std::string secretId;  // whose the secret is: "id = email:VPNPHONE"
};

class VpnGateway {
public:
    using Command = std::vector<std::string>;
    using Place = std::function<Command(const Command&)>;  // makes it one that runs at the switch

    VpnGateway(std::filesystem::path folder, Place place) : m_folder(std::move(folder)), m_place(std::move(place)) {}

    void start(const GatewaySettings& settings) {
        std::filesystem::create_directories(m_folder);
        write("strongswan.conf", R"(charon {
  load = random nonce openssl aes sha1 sha2 md5 des hmac gmp kdf pem pkcs1 x509 pubkey constraints revocation kernel-libipsec kernel-netlink socket-default vici xauth-generic attr
  i_dont_care_about_security_and_use_aggressive_mode_psk = yes
  plugins { vici { socket = )" + socket() +
                                     R"(
  } }
  filelog { log { path = )" + (m_folder / "log").string() +
                                     R"(
    ike = 4
    flush_line = yes
  } }
}
)");
        const std::string run =
            "mount -t tmpfs none /run && STRONGSWAN_CONF=" + (m_folder / "strongswan.conf").string() +
            " exec /usr/lib/ipsec/charon >/dev/null 2>&1";
        m_charon = ChildProgram(m_place({"unshare", "--mount", "sh", "-c", run}));
        soon([&] { return std::filesystem::exists(m_folder / "vici"); });
        load(settings);
    }
    void stop() {
        m_charon.end();
        std::filesystem::remove(m_folder / "vici");
    }

    void kill() {  // as if its power had failed
        m_charon.signal(SIGKILL);
        stop();
    }

    void load(const GatewaySettings& settings) {
        write("swanctl.conf", "connections { phone { version = 1\n proposals = " + settings.proposals + "\n" +
                                  settings.pools + "\n" + settings.connection + "\n local { " + settings.local +
                                  "\n }\n remote { " + settings.remote + "\n }\n " + settings.xauth +
                                  "\n children { all { local_ts = 0.0.0.0/0\n esp_proposals = " +
                                  settings.espProposals + "\n " + settings.child +
                                  "\n } } } }\n"
                                  "pools { phones { addrs = 10.99.0.5-10.99.0.20\n dns = 192.168.50.2\n } }\n"
                                  "secrets { ike { secret = groupsecret\n " +
                                  settings.secretId + "\n }\n xauth { id = anna\n secret = sesam\n } }\n");
        control({"--load-all", "-f", (m_folder / "swanctl.conf").string()});
    }

    std::string control(Command arguments) const {
        arguments.insert(arguments.begin(), {"sh", "-c", "exec \"$@\" 2>/dev/null", "sh", "swanctl"});
        arguments.insert(arguments.end(), {"-u", socket()});
        std::string output;
        runProgram(m_place(arguments), output);
        return output;
    }
    std::string tunnels() const { return control({"-l"}); }
    std::string log() const {
        std::ifstream file(m_folder / "log");
        return {std::istreambuf_iterator(file), {}};
    }
    // The next load() finds it: "x509ca/site.pem", "private/gateway.pem".
    void keep(const std::string& name, const std::string& text) const {
        std::filesystem::create_directories((m_folder / name).parent_path());
        write(name, text);
    }

private:
    std::string socket() const { return "unix://" + (m_folder / "vici").string(); }
    void write(const std::string& name, const std::string& text) const { std::ofstream(m_folder / name) << text; }

    const std::filesystem::path m_folder;
    const Place m_place;
    ChildProgram m_charon;
};

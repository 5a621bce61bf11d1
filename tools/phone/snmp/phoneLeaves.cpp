// A module for the SNMP agent, loaded by the agent's configuration: registers all leaves of leaves.inc, and queries the
// phone for their values.
#include <net-snmp/net-snmp-config.h>
// net-snmp-config.h must be included first.
#include <net-snmp/net-snmp-includes.h>

#include <net-snmp/agent/net-snmp-agent-includes.h>
#include <sys/socket.h>
#include <sys/time.h>

#include <cstdlib>
#include <cstring>

#include "platform/network/localSocket.h"

namespace {

struct Leaf {
    int32_t id;
    u_char type;
};

const Leaf LEAVES[] = {
#define NUMBER(LEAF, ...) {LEAF, ASN_INTEGER},
#define ADDRESS(LEAF, ...) {LEAF, ASN_IPADDRESS},
#define TEXT(LEAF, ...) {LEAF, ASN_OCTET_STR},
#include "manager/maint/snmp/leaves.inc"
};

// Returns an empty string if the phone does not know the leaf or does not reply.
std::string queryPhone(int32_t leaf) {
    const char* const root = std::getenv("PHONE_ROOT");
    const Descriptor phone = connectLocalSocket(std::string(root ? root : "") + "/run/snmpd_socket", SOCK_STREAM);
    const timeval timeout{.tv_sec = 2, .tv_usec = 0};
    if (!phone || setsockopt(phone.get(), SOL_SOCKET, SO_RCVTIMEO, &timeout, sizeof timeout) != 0 ||
        send(phone.get(), &leaf, sizeof leaf, MSG_NOSIGNAL) != sizeof leaf)
        return "";
    std::string reply;
    char part[256];
    for (ssize_t length; (length = recv(phone.get(), part, sizeof part, 0)) > 0;)
        reply.append(part, length);
    return reply;
}

int handleRequest(netsnmp_mib_handler*, netsnmp_handler_registration* registration, netsnmp_agent_request_info* info,
                  netsnmp_request_info* requests) {
    const Leaf& leaf = *static_cast<const Leaf*>(registration->my_reg_void);
    const std::string value = queryPhone(leaf.id);
    if (info->mode != MODE_GET || value.size() < sizeof(int32_t))
        return netsnmp_set_request_error(info, requests, SNMP_NOSUCHINSTANCE);
    if (leaf.type == ASN_INTEGER) {
        int32_t word;
        value.copy(reinterpret_cast<char*>(&word), sizeof word);
        const long number = word;
        snmp_set_var_typed_value(requests->requestvb, leaf.type, &number, sizeof number);
    } else {
        const size_t length = leaf.type == ASN_OCTET_STR ? std::strlen(value.c_str()) : value.size();
        snmp_set_var_typed_value(requests->requestvb, leaf.type, value.data(), length);
    }
    return SNMP_ERR_NOERROR;
}

}  // namespace

// The entry point, which the agent's configuration names.
extern "C" void init_velor53x1MIB() {
    for (const Leaf& leaf : LEAVES) {
        const oid identifier[] = {1, 3, 6, 1, 4, 1, 8072, 9999, 9999, static_cast<oid>(leaf.id)};
        netsnmp_handler_registration* const registration = netsnmp_create_handler_registration(
            "phone", handleRequest, identifier, OID_LENGTH(identifier), HANDLER_CAN_RONLY);
        registration->my_reg_void = const_cast<Leaf*>(&leaf);
        netsnmp_register_read_only_scalar(registration);
    }
}

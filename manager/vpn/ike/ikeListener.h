// The callbacks by which IKE reports results and asks for credentials. IPv4 addresses are in host byte order.
#pragma once

#include "manager/digcert/certificate.h"
#include "manager/vpn/ike/ipsecSas.h"

enum class Phase1Result {
    done,
    failed,                // a timeout, or a reason that is not listed below
    passwordRefused,       // the user's password; with Vovora's gateways also the pre-shared key
    secretRefused,         // the gateway has another pre-shared key
    unknownIssuer,         // of the gateway's certificate
    proposalRefused,       // only from Vovora's gateways, perhaps with `wantedGroup`
    refusedByGateway,      // only from Vovora's gateways, perhaps with `redirectedTo`
    certificateExpired,    // the gateway's, or another one in its chain
    wrongCertificateName,  // in the gateway's certificate
};

// The phone does not send a refused password again automatically before this time. The password may have been right:
// gateways also refuse it while they cannot reach their authentication server. But if it was wrong, a few attempts
// within half an hour would often lock the user's account.
constexpr auto LOGIN_INTERVAL = std::chrono::minutes(35);

struct Phase1Outcome {
    uint32_t attempt = 0;  // the number that isakmp_start_xauth has returned
    Phase1Result result = Phase1Result::failed;
    // With `done`: the gateway's certificate chain up to the root, which the listener checks for revocation. Empty with
    // a pre-shared key.
    Certificates gatewayChain;
    uint16_t wantedGroup = 0;   // with `proposalRefused`: the Diffie-Hellman group that the gateway wants; 0 if unknown
    uint32_t redirectedTo = 0;  // the address of the gateway to use instead; 0 for none
};

// An attribute of an XAUTH message.
struct IkeAttribute {
    uint16_t type = 0;  // usually an IkeAttributeType
    Octets value;

    bool operator==(const IkeAttribute&) const = default;
};
using IkeAttributes = std::vector<IkeAttribute>;

// What the gateway can request, with the numbers of the XAUTH drafts.
enum IkeAttributeType : uint16_t {
    APPLICATION_VERSION = 7,
    // If this is 1 and there is an XAUTH_CHALLENGE, the phone uses CHAP. Otherwise, and always with Vovora's gateways,
    // it sends the password itself.
    XAUTH_TYPE = 16520,
    XAUTH_USER_NAME = 16521,
    XAUTH_USER_PASSWORD = 16522,
    XAUTH_PASSCODE = 16523,  // a one-time password
    XAUTH_MESSAGE = 16524,   // a text for the user, which the phone does not show
    XAUTH_CHALLENGE = 16525,
    XAUTH_DOMAIN = 16526,  // the phone sends it back unchanged
    // From the gateway: 1 if it accepts the user, otherwise 0. From the phone: 0 if it sends no password.
    XAUTH_STATUS = 16527,
    XAUTH_NEXT_PIN = 16528,  // a new PIN; the phone sends the password
    XAUTH_ANSWER = 16529,    // the response to XAUTH_MESSAGE; the phone sends the password
};

// The gateway requests credentials by XAUTH. The listener writes name and password to `reply`, and passes the request
// to isakmp_answer_xauth.
struct XauthRequest {
    uint32_t messageId = 0;  // this and `identifier` match the reply to the gateway's request
    uint16_t identifier = 0;
    bool isFirst = true;      // since phase 1. If the gateway requests the password again, it has refused the first one
    IkeAttributes requested;  // what the gateway has sent
    IkeAttributes reply;      // initially a copy of those in `requested` that the phone supports
};

// What the gateway assigns to the phone in configuration mode.
struct IkeCfgRecord {
    uint32_t address = 0;              // 0 for none
    std::vector<uint32_t> dnsServers;  // at most five
    // Only for Vovora's gateways: the phone sends a keep-alive after this time without an IKE message, so that the
    // gateway keeps the tunnel.
    std::chrono::seconds keepAlive{60};
    // Only for Vovora's gateways: the phone sends a NAT keep-alive after this time without any packet.
    std::chrono::seconds natKeepAlive{18};
    std::string banner;  // a greeting for the user, which is not shown because it may contain a script
    std::string domain;  // the DNS domain behind the gateway
};

// Called in the thread "ike", so the functions must not block. Requests that isakmp_delete_sas or ike_stop aborts get
// no result.
class IkeListener {
public:
    virtual ~IkeListener() = default;

    // Phase 1 and XAUTH are complete, or one of them has failed. Called once for each isakmp_start_xauth.
    virtual void phase1Ended(const Phase1Outcome& outcome) = 0;
    // The gateway requests the user's name and password; reply with isakmp_answer_xauth. It may request them again
    // after a refusal, and at any time while the tunnel is up.
    virtual void credentialsRequested(const XauthRequest& request) = 0;
    // The result of start_dhcp_config_download: std::nullopt if the gateway has not responded, or has not accepted the
    // phone and its user. Also called after an automatic reauthentication, since the address may then be another one.
    virtual void configurationReceived(const std::optional<IkeCfgRecord>& record) = 0;
    // The result of isakmp_acquire or of a rekeying: whether new SAs are installed for this traffic. One call may be
    // the result of several requests. Not called if the gateway ignores this traffic but accepts other traffic.
    // Vovora's gateways initiate quick mode themselves: with them `installed` is always false.
    virtual void phase2Ended(const IpsecSelector& selector, bool installed) = 0;
};

// The phone's port for phase 1, and whether both ends move to port 4500 if there is a NAT.
enum class IkePorts {
    only500,              // no NAT traversal
    from2070,             // moves to 4500
    from2070Without4500,  // stays on 2070
    from500,              // moves to 4500
};

struct Phase1Options {
    bool overTcp = false;  // phase 1 and XAUTH use TCP, everything after them UDP
};

enum class NotifyGateway { no, yes };  // whether the phone sends a delete payload when it closes a phase 1 SA

struct Phase1Info {
    Phase1Proposal agreed;
    uint16_t group = 0;                 // of Diffie-Hellman
    std::chrono::seconds remaining{0};  // of its lifetime; 0 for no limit in time
};

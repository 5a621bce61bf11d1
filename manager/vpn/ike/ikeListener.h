// What IKE tells its listener, the part of the phone that has the tunnel built, and what the listener answers.
//
// IPv4 addresses are numbers with their first octet in the highest byte.
#pragma once

#include "manager/digcert/certificate.h"
#include "manager/vpn/ike/ipsecSas.h"

enum class Phase1Result {
    done,
    failed,                // for another reason than those below, or without an answer
    passwordRefused,       // the user's; with Vovora's gateways also the pre-shared key
    secretRefused,         // the gateway has another pre-shared key
    unknownIssuer,         // of the gateway's certificate
    proposalRefused,       // only Vovora's gateways say so, perhaps with `wantedGroup`
    refusedByGateway,      // by a message of its own; only Vovora's gateways send it, perhaps with `redirectedTo`
    certificateExpired,    // the gateway's, or one above it in the chain
    wrongCertificateName,  // in the gateway's certificate
};

// How long the phone waits before it sends a refused password again by itself. It may have been right, since gateways
// also refuse passwords while they cannot reach their password server. If it was wrong, a few attempts within half an
// hour would often lock the user's account.
constexpr auto LOGIN_INTERVAL = std::chrono::minutes(35);

struct Phase1Outcome {
    uint32_t attempt = 0;  // the number that isakmp_start_xauth has returned
    Phase1Result result = Phase1Result::failed;
    // With `done`: the gateway's certificate, then those above it up to the root, to be checked for revocation. Empty
    // with a pre-shared key.
    Certificates gatewayChain;
    uint16_t wantedGroup = 0;   // with `proposalRefused`: the Diffie-Hellman group to use; 0: the gateway named none
    uint32_t redirectedTo = 0;  // the address of a gateway that is to be tried instead; 0: none
};

// One value in a message of XAUTH.
struct IkeAttribute {
    uint16_t type = 0;  // mostly an IkeAttributeType
    Octets value;

    bool operator==(const IkeAttribute&) const = default;
};
using IkeAttributes = std::vector<IkeAttribute>;

// What the gateway can ask for. The numbers are those of XAUTH's drafts.
enum IkeAttributeType : uint16_t {
    APPLICATION_VERSION = 7,
    // If this is 1 and there is an XAUTH_CHALLENGE, the phone answers by CHAP. Otherwise, and always with Vovora's
    // gateways, it sends the password as it is.
    XAUTH_TYPE = 16520,
    XAUTH_USER_NAME = 16521,
    XAUTH_USER_PASSWORD = 16522,
    XAUTH_PASSCODE = 16523,  // a password for one login
    XAUTH_MESSAGE = 16524,   // a text for the user, which the phone does not show
    XAUTH_CHALLENGE = 16525,
    XAUTH_DOMAIN = 16526,  // the phone sends it back unchanged
    // The gateway's verdict: 1 if it accepts the user, otherwise 0. The phone replies with 0 when it gives no password.
    XAUTH_STATUS = 16527,
    XAUTH_NEXT_PIN = 16528,  // a new PIN; the phone sends the password
    XAUTH_ANSWER = 16529,    // the answer to XAUTH_MESSAGE; the phone sends the password
};

// The gateway asks who the user is. The listener writes name and password into `reply` and returns the whole request.
struct XauthRequest {
    uint32_t messageId = 0;  // this and `identifier` tell IKE which request is answered
    uint16_t identifier = 0;
    bool isFirst = true;  // since phase 1. If a later request asks for the password again, the gateway has refused it
    IkeAttributes asked;  // what the gateway has sent
    IkeAttributes reply;  // at first a copy of those in `asked` that the phone can answer
};

// What the gateway lends the phone.
struct IkeCfgRecord {
    uint32_t address = 0;              // 0: none
    std::vector<uint32_t> dnsServers;  // at most five
    // Only for Vovora's gateways. After so long without another message of IKE, the phone sends one, so that the
    // gateway keeps the tunnel.
    std::chrono::seconds keepAlive{60};
    // Only for Vovora's gateways, too. After so long without any packet, the phone sends a single octet, so that a NAT
    // keeps its port open.
    std::chrono::seconds natKeepAlive{18};
    std::string banner;  // a greeting to the user, which is not shown: it may contain a script
    std::string domain;  // the DNS domain behind the gateway
};

// The listener gets these calls from the thread "ike", and must not wait in them. A request that isakmp_delete_sas or
// ike_stop cuts off gets no result.
class IkeListener {
public:
    virtual ~IkeListener() = default;

    // An attempt has ended: phase 1 and XAUTH are done, or one of them has failed. Comes once for each
    // isakmp_start_xauth.
    virtual void phase1Ended(const Phase1Outcome& outcome) = 0;
    // The gateway asks for the user's name and password. Answer with isakmp_answer_xauth. This can come again after a
    // refusal, and also when the tunnel has long been up.
    virtual void credentialsRequested(const XauthRequest& request) = 0;
    // The result of start_dhcp_config_download. None: the gateway did not answer, or has not accepted phone and user.
    // Also comes when IKE has renewed phase 1 by itself: the address can then be another one.
    virtual void configurationReceived(const std::optional<IkeCfgRecord>& record) = 0;
    // The result of isakmp_acquire, or of a renewal: whether this traffic has got new SAs. One result can answer
    // several requests. None comes if the gateway ignores this traffic but carries other traffic. Vovora's gateways
    // make their offers unasked: with them the result is always false.
    virtual void phase2Ended(const IpsecSelector& selector, bool installed) = 0;
};

// The phone's own ports: from which it begins phase 1, and whether it can move to port 4500 when a NAT is found.
enum class IkePorts {
    only500,              // begins from 500, and offers no NAT traversal
    from2070,             // can move to 4500
    from2070Without4500,  // stays on 2070 behind a NAT
    from500,              // can move to 4500
};

struct Phase1Options {
    bool overTcp = false;  // phase 1 and XAUTH go by TCP, and everything after them by UDP
};

enum class NotifyGateway { no, yes };  // whether the phone tells the gateway that it ends a phase 1

struct Phase1Info {
    Phase1Proposal agreed;
    uint16_t group = 0;                 // of Diffie-Hellman
    std::chrono::seconds remaining{0};  // of its lifetime; 0: it has no limit in time
};

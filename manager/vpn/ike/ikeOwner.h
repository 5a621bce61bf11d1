// What passes between IKE and its owner, who has the tunnel built.
#pragma once

#include "manager/digcert/certificate.h"
#include "manager/vpn/ike/ipsecSas.h"

enum class Phase1Result {
    done,
    failed,  // or no answer
    passwordRefused,
    secretRefused,
    unknownIssuer,
    wantsOtherGroup,
    refusedByGateway,
    certificateExpired,
    wrongCertificateName,
};

// Gateways refuse good passwords while the server that knows them is away. But one that has been changed must not lock
// the user's account, for which a few tries within half an hour are often enough.
constexpr auto BETWEEN_LOGINS = std::chrono::minutes(35);

struct Phase1Outcome {
    uint32_t attempt = 0;  // what isakmp_start_xauth has answered
    Phase1Result result = Phase1Result::failed;
    Certificates gatewayChain;  // its certificate first. When done: as verified, for those who ask about revocation
    uint16_t wantedGroup = 0;   // with wantsOtherGroup
    uint32_t redirectedTo = 0;  // another gateway that is to be tried in its place; 0: none
};

// Configuration mode and XAUTH.
struct IkeAttribute {
    uint16_t type = 0;
    Octets value;

    bool operator==(const IkeAttribute&) const = default;
};
using IkeAttributes = std::vector<IkeAttribute>;

enum IkeAttributeType : uint16_t {
    APPLICATION_VERSION = 7,
    XAUTH_TYPE = 16520,
    XAUTH_USER_NAME = 16521,
    XAUTH_USER_PASSWORD = 16522,
    XAUTH_PASSCODE = 16523,
    XAUTH_MESSAGE = 16524,
    XAUTH_CHALLENGE = 16525,
    XAUTH_DOMAIN = 16526,
    XAUTH_STATUS = 16527,
    XAUTH_NEXT_PIN = 16528,
    XAUTH_ANSWER = 16529,
};

struct XauthRequest {
    uint32_t messageId = 0;
    uint16_t identifier = 0;
    bool isFirst = true;  // under its phase 1
    IkeAttributes asked;
    IkeAttributes reply;  // those that can be answered, with the values that the gateway sent. The owner fills them in
};

// What the gateway lends the phone.
struct IkeCfgRecord {
    uint32_t address = 0;                   // 0: none
    std::vector<uint32_t> dnsServers;       // at most five
    std::chrono::seconds keepAlive{60};     // of IKE
    std::chrono::seconds natKeepAlive{18};  // of the way through a NAT
    std::string banner;
    std::string domain;
};

// Who has the tunnel built. All are called by the thread "ike", and none may wait.
class IkeOwner {
public:
    virtual ~IkeOwner() = default;

    // Once for each isakmp_start_xauth, XAUTH included. Not for one that the owner ends himself.
    virtual void phase1Ended(const Phase1Outcome& outcome) = 0;
    // The gateway asks for the user's name and password, perhaps again, and also when the tunnel has long been up.
    virtual void credentialsWanted(const XauthRequest& request) = 0;
    virtual void configurationArrived(const std::optional<IkeCfgRecord>& record) = 0;  // none: no answer
    // After isakmp_acquire. Several for the same traffic at one time have one answer, and none while the gateway
    // carries other traffic and is silent about this.
    virtual void sasAgreed(const IpsecSelector& selector, bool installed) = 0;
};

enum class IkePorts {  // the phone's own
    only500,
    from2070,
    from2070Without4500,
    from500,
};

struct Phase1Options {
    bool overTcp = false;
};

enum class TellGateway { no, yes };

struct Phase1Facts {
    Phase1Offer agreed;
    uint16_t group = 0;
    std::chrono::seconds remaining{0};
};

// The SAs (security associations) for the tunnel's traffic, as IKE agrees on them, and the interface by which it hands
// them over. An SA has the algorithms and keys for packets in one direction. sas/saDatabase.h holds those in use.
#pragma once

#include "core/net/ipv4Network.h"
#include "manager/vpn/ike/ikeTunnel.h"

enum class IpsecProtocol : uint8_t { ah = 2, esp = 3, compression = 4 };  // the numbers are those of IKE

// For one protocol in one direction.
struct IpsecSa {
    IpsecProtocol protocol = IpsecProtocol::esp;
    uint32_t spi = 0;                 // the number by which each packet names its SA; for compression the CPI
    std::optional<EspCipher> cipher;  // only with ESP
    IpsecHash hash = IpsecHash::none;
    SecretOctets cipherKey;
    SecretOctets hashKey;
    std::chrono::seconds lifetime{0};  // 0: no limit in time
    uint32_t kilobytes = 0;            // 0: no limit in traffic
};

// Names traffic by its two ends: the phone's address inside the tunnel, and a network behind the gateway.
struct IpsecSelector {
    Ipv4Network local;
    Ipv4Network remote;

    bool operator==(const IpsecSelector&) const = default;
};

// Whether ESP goes in UDP, because of a NAT. Only Checkpoint's gateways use port 2746 for it.
enum class IpsecEncapsulation : uint8_t { none, udp, udpPort2746 };

// The SAs for both directions of some traffic.
struct IpsecSaPair {
    uint32_t gateway = 0;  // its address, a number as in Ipv4Network
    IpsecSelector selector;
    std::vector<IpsecSa> outbound;  // at most one of each protocol
    std::vector<IpsecSa> inbound;
    IpsecEncapsulation encapsulation = IpsecEncapsulation::none;
    uint16_t localPort = 0;  // the ports are only for encapsulation in UDP
    uint16_t remotePort = 0;
    bool isStandby = false;  // the phone sends with the older pair, until it ends or the gateway uses this one
    uint16_t group = 0;      // of Diffie-Hellman, for perfect forward secrecy; 0: none
};

struct IpsecTraffic {
    std::optional<std::chrono::seconds> sinceLastSent;  // none: nothing has been sent yet
    int usablePairs = 0;                                // pairs of SAs whose life is not over
};

// The thread "ike" makes these calls, and must not be made to wait.
class IpsecSas {
public:
    virtual ~IpsecSas() = default;

    // False: the tunnel has no network for this traffic yet, or the keys are of no use. IKE then tries again, up to
    // five times in all.
    virtual bool install(const IpsecSaPair& pair) = 0;
    // The gateway no longer has this SA: removes its pair. Asks IKE for a new pair if there is no other for the same
    // traffic.
    virtual void remove(uint32_t outboundSpi) = 0;
    // The gateway has lost all SAs: removes them, and does not ask IKE for new ones.
    virtual void removeAllOf(uint32_t gateway) = 0;

    // The gateway wants these limits for the pair that has this SPI in either direction. 0: no change. The lifetime can
    // only become shorter. The gateway may ask for it before the pair is installed.
    virtual void setLifetime(uint32_t spi, std::chrono::seconds lifetime, uint32_t kilobytes) = 0;
    virtual uint32_t unusedSpi(uint32_t proposed) = 0;  // the proposed SPI if it can be used, otherwise another
    virtual bool hasSas(uint32_t gateway) = 0;          // true if there is a pair whose life is not over
    virtual std::vector<IpsecSelector> selectors(uint32_t gateway) = 0;  // all traffic of the tunnel, also without SAs
    virtual std::optional<IpsecTraffic> lastTraffic(uint32_t gateway) = 0;  // none: there is no tunnel to this gateway
};

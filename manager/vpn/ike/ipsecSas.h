// IPsec SAs (security associations) as IKE negotiates them, and the interface by which it installs them. An SA has the
// algorithms and keys for packets in one direction. sas/saDatabase.h stores the installed SAs.
#pragma once

#include "core/net/ipv4Network.h"
#include "manager/vpn/ike/ikeTunnel.h"

enum class IpsecProtocol : uint8_t { ah = 2, esp = 3, compression = 4 };  // the numbers are those of IKE

// For one protocol in one direction.
struct IpsecSa {
    IpsecProtocol protocol = IpsecProtocol::esp;
    uint32_t spi = 0;                 // the CPI for compression
    std::optional<EspCipher> cipher;  // only with ESP
    IpsecHash hash = IpsecHash::none;
    SecretOctets cipherKey;
    SecretOctets hashKey;
    std::chrono::seconds lifetime{0};  // 0 for no limit in time
    uint32_t kilobytes = 0;            // 0 for no limit in traffic
};

// A traffic selector: the phone's address inside the tunnel, and a network behind the gateway.
struct IpsecSelector {
    Ipv4Network local;
    Ipv4Network remote;

    bool operator==(const IpsecSelector&) const = default;
};

// Whether ESP is encapsulated in UDP, because of a NAT. Only Checkpoint's gateways use port 2746 for it.
enum class IpsecEncapsulation : uint8_t { none, udp, udpPort2746 };

// The SAs for both directions of some traffic.
struct IpsecSaPair {
    uint32_t gateway = 0;  // its address, in host byte order
    IpsecSelector selector;
    std::vector<IpsecSa> outbound;  // at most one of each protocol
    std::vector<IpsecSa> inbound;
    IpsecEncapsulation encapsulation = IpsecEncapsulation::none;
    uint16_t localPort = 0;  // the ports are only for encapsulation in UDP
    uint16_t remotePort = 0;
    bool isStandby = false;  // the phone sends with the older pair until that expires or the gateway uses this one
    uint16_t group = 0;      // Diffie-Hellman group for perfect forward secrecy; 0 for none
};

struct IpsecTraffic {
    std::optional<std::chrono::seconds> sinceLastSent;  // std::nullopt if nothing has been sent yet
    int usablePairs = 0;                                // pairs of SAs that have not expired
};

// Called in the thread "ike", so the functions must not block.
class IpsecSas {
public:
    virtual ~IpsecSas() = default;

    // Returns false if the tunnel has no network for this traffic yet, or if the keys are unusable. IKE then tries
    // again, up to five times in all.
    virtual bool install(const IpsecSaPair& pair) = 0;
    // Removes a pair because the gateway no longer has this SA. Requests a new pair from IKE unless there is another
    // one for the same traffic.
    virtual void remove(uint32_t outboundSpi) = 0;
    // Removes all pairs because the gateway has lost them. Does not request new ones from IKE.
    virtual void removeAllOf(uint32_t gateway) = 0;

    // Sets the limits that the gateway wants for the pair with this SPI in either direction, perhaps before the pair is
    // installed. 0 leaves a limit unchanged, and the lifetime can only become shorter.
    virtual void setLifetime(uint32_t spi, std::chrono::seconds lifetime, uint32_t kilobytes) = 0;
    virtual uint32_t unusedSpi(uint32_t proposed) = 0;  // returns the proposed SPI if it is free, otherwise another one
    virtual bool hasSas(uint32_t gateway) = 0;          // returns true if any pair has not expired
    virtual std::vector<IpsecSelector> selectors(uint32_t gateway) = 0;  // all traffic of the tunnel, even without SAs
    virtual std::optional<IpsecTraffic> lastTraffic(uint32_t gateway) = 0;  // std::nullopt if there is no such tunnel
};

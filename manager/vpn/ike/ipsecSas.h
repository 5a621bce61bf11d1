// What IKE asks of the SAs in use: the keys for the tunnel's traffic, which it agrees on and others apply.
#pragma once

#include "core/net/ipv4Network.h"
#include "manager/vpn/ike/ikeTunnel.h"

enum class IpsecProtocol : uint8_t { ah = 2, esp = 3, compression = 4 };

// One protocol in one direction.
struct IpsecSa {
    IpsecProtocol protocol = IpsecProtocol::esp;
    uint32_t spi = 0;  // for compression the CPI
    std::optional<EspCipher> cipher;
    IpsecHash hash = IpsecHash::none;
    SecretOctets cipherKey;
    SecretOctets hashKey;
    std::chrono::seconds lifetime{0};
    uint32_t kilobytes = 0;  // both 0: no limit
};

// Whose traffic it is: what lies on the phone's side of the tunnel, and what behind the gateway.
struct IpsecSelector {
    Ipv4Network local;
    Ipv4Network remote;

    bool operator==(const IpsecSelector&) const = default;
};

enum class IpsecEncapsulation : uint8_t { none, udp, udpPort2746 };

struct IpsecSaPair {
    uint32_t gateway = 0;
    IpsecSelector selector;
    std::vector<IpsecSa> outbound;  // at most one of each protocol
    std::vector<IpsecSa> inbound;
    IpsecEncapsulation encapsulation = IpsecEncapsulation::none;
    uint16_t localPort = 0;  // for UDP
    uint16_t remotePort = 0;
    bool waits = false;  // the old pair goes on until the gateway uses this one
    uint16_t group = 0;  // of the keys' own Diffie-Hellman exchange; 0: they had none
};

struct IpsecTraffic {
    std::optional<std::chrono::seconds> sinceLastSent;
    int usablePairs = 0;
};

// All are called by the thread "ike", and none may wait.
class IpsecSas {
public:
    virtual ~IpsecSas() = default;

    virtual bool install(const IpsecSaPair& pair) = 0;  // false: refused. It will be offered again
    virtual void end(uint32_t outboundSpi) = 0;         // the gateway has deleted it, or does not know it
    virtual void endAllOf(uint32_t gateway) = 0;        // it has lost them all
    // The gateway's wish for the pair that holds this SPI, which may not be installed yet. 0 changes nothing.
    virtual void setLifetime(uint32_t spi, std::chrono::seconds lifetime, uint32_t kilobytes) = 0;
    virtual uint32_t freeSpi(uint32_t proposed) = 0;                        // that one, or another if it is in use
    virtual bool hasSas(uint32_t gateway) = 0;                              // that are in use, or will be
    virtual std::vector<IpsecSelector> selectors(uint32_t gateway) = 0;     // whose traffic is to have them
    virtual std::optional<IpsecTraffic> lastTraffic(uint32_t gateway) = 0;  // none: it has no tunnel
};

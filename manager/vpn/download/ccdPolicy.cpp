#include "manager/vpn/download/ccdPolicy.h"

#include <bit>

#include "manager/vpn/ike/certificates/distinguishedName.h"

namespace {

// A member is one end of the tunnel: the phone with its identity, or a network behind the gateway.
enum Tag : uint8_t {
    REMOTE_MEMBER = 9,
    LOCAL_MEMBER = 10,
    IKE_POLICY = 16,
    NAME_AS_TEXT = 60,
    NAME_SERVER = 63,
    ADDRESS = 71,
    SCRIPT = 98,
};

// Units of limits: 2 for minutes or megabytes, 3 for days or gigabytes, others for seconds or kilobytes.
std::chrono::seconds lifetimeOf(uint16_t value, uint8_t unit) {
    using namespace std::chrono_literals;
    return value * (unit == 3 ? std::chrono::seconds(24h) : unit == 2 ? std::chrono::seconds(1min) : 1s);
}

uint32_t kilobytesOf(uint16_t value, uint8_t unit) {
    return value * (unit == 3 ? 1000000u : unit == 2 ? 1000u : 1u);
}

// The gateway's own numbers: 1 DES, 2 and 5 3DES, 4 none, 6 to 8 AES by the length of its key.
struct Cipher {
    EspCipher esp;
    std::optional<IkeCipher> ike;
    uint8_t keyBytes = 0;
};
std::optional<Cipher> cipherOf(uint8_t code) {
    switch (code) {
        case 1:
            return Cipher{EspCipher::des, IkeCipher::des};
        case 2:
        case 5:
            return Cipher{EspCipher::tripleDes, IkeCipher::tripleDes};
        case 4:
            return Cipher{EspCipher::null, std::nullopt};
        case 6:
        case 7:
        case 8:
            return Cipher{EspCipher::aes, IkeCipher::aes, static_cast<uint8_t>(16 + 8 * (code - 6))};
        default:
            return std::nullopt;
    }
}

// Throws if the phone does not support a part of the policy, since the rest would then be useless.
class PolicyReader {
public:
    explicit PolicyReader(OctetView policy) {
        OctetReader reader(policy);
        while (!reader.atEnd()) {
            const uint8_t tag = reader.u8();
            handle(tag, OctetReader(reader.take(reader.u16())));
        }
        require(!reader.failed(), VpnError::malformedDownload);
        require(m_hasPolicy && !m_tunnel.networks.empty(), VpnError::noConfiguration);
    }
    DownloadedTunnel tunnel() const { return m_tunnel; }

private:
    static void require(bool isValid, VpnError error) {
        if (!isValid)
            throw error;
    }

    void handle(uint8_t tag, OctetReader value) {
        if (tag == IKE_POLICY)
            readPolicy(value);
        else if (tag == NAME_SERVER)
            m_tunnel.nameServers.push_back(static_cast<uint32_t>(value.littleEndian(4)));
        else if (tag == ADDRESS)
            m_tunnel.address = value.u32();
        else if (tag == SCRIPT)
            m_tunnel.script = std::string(textOf(value.rest())) + "\n";
        require(!value.failed(), VpnError::malformedDownload);
    }

    void readPolicy(OctetReader& value) {
        IkeTunnel& ike = m_tunnel.ike;
        value.skip(4);
        std::string secret(value.text(64));
        secret.resize(std::min(secret.size(), secret.find('\0')));
        value.skip(1);
        const uint8_t mode = value.u8();
        ike.group = value.u8();
        const auto ciphers = value.array<4>(), hashes = value.array<4>();
        const uint8_t method = value.u8();
        value.skip(2);
        const uint16_t lifetime = value.u16();
        ike.lifetime = lifetimeOf(lifetime, value.u8());
        const uint16_t kilobytes = value.u16();
        ike.kilobytes = kilobytesOf(kilobytes, value.u8());
        const int proposals = value.u8();
        value.skip(1);
        const int members = value.u8();
        require(!value.failed(), VpnError::malformedDownload);

        ike.vendor = GatewayVendor::none;
        const auto octets = secret.empty() ? Octets{} : ikeSecret(ike.vendor, secret);
        require(octets && (mode == 2 || mode == 4) && (method == 1 || method == 3), VpnError::badPhase1Policy);
        ike.secret = *octets;
        ike.mode = static_cast<IkeMode>(mode);
        ike.authentication = static_cast<IkeAuthentication>(method);
        for (const uint8_t cipher : ciphers)
            for (const uint8_t hash : hashes)
                if (cipher != 0 && hash != 0)
                    addPhase1(cipher, hash);
        for (int proposal = 0; proposal < proposals; proposal++)
            readProposal(value.part(15));
        for (int member = 0; member < members && !value.atEnd(); member++)
            readMember(value);
        m_hasPolicy = true;
    }

    void addPhase1(uint8_t cipherCode, uint8_t hash) {
        const auto cipher = cipherOf(cipherCode);
        require(cipher && cipher->ike && (hash == 1 || hash == 2 || hash == 5), VpnError::badPhase1Policy);
        m_tunnel.ike.phase1.push_back({*cipher->ike, cipher->keyBytes, hash == 2 ? IkeHash::sha1 : IkeHash::md5});
    }

    void readProposal(OctetReader value) {
        constexpr uint8_t PROPOSAL = 7;
        constexpr size_t MAX_COUNT = 120;
        require(value.u8() == PROPOSAL && !value.failed(), VpnError::malformedDownload);
        value.skip(2);
        Phase2Proposal proposal;
        proposal.compression = value.u8() == 1;
        const bool hasGroup = value.u8() == 1;
        const uint8_t group = value.u8();
        proposal.group = hasGroup ? group : 0;
        proposal.ah = value.u8() == 1;
        const uint8_t cipherCode = value.u8();
        const auto cipher = cipherOf(cipherCode);
        const uint8_t hash = value.u8();
        const bool isAhOnly = proposal.ah && cipherCode == 0;
        require((cipher || isAhOnly) && (hash == 2 || hash == 3 || hash == 5), VpnError::badPhase2Policy);
        proposal.cipher = cipher ? std::optional(cipher->esp) : std::nullopt;
        proposal.keyBytes = cipher ? cipher->keyBytes : 0;
        proposal.hash = hash == 3 ? IpsecHash::sha1 : IpsecHash::md5;
        const uint16_t lifetime = value.u16();
        proposal.lifetime = lifetimeOf(lifetime, value.u8());
        const uint16_t kilobytes = value.u16();
        proposal.kilobytes = kilobytesOf(kilobytes, value.u8());
        if (m_tunnel.ike.phase2.size() < MAX_COUNT)
            m_tunnel.ike.phase2.push_back(proposal);
    }

    void readMember(OctetReader& members) {
        constexpr size_t MAX_COUNT = 128;
        const uint8_t tag = members.u8();
        OctetReader value = members.part(members.u16());
        value.skip(1);
        const uint8_t selectorType = value.u8(), identityType = value.u8();
        const uint32_t gateway = value.u32();
        value.skip(1);
        OctetReader selector = value.part(value.u16());
        const uint8_t identityTag = value.u8();
        const OctetView name = value.take(value.u16());
        require(!value.failed(), VpnError::malformedDownload);
        if (tag == LOCAL_MEMBER) {
            m_tunnel.ike.identity = {static_cast<IkeIdentityType>(identityType), identityOf(identityTag, name)};
        } else if (tag == REMOTE_MEMBER && m_tunnel.networks.size() < MAX_COUNT) {
            m_tunnel.ike.gateway = gateway;
            addNetworks(selectorType, selector);
        }
    }

    static Octets identityOf(uint8_t tag, OctetView name) {
        if (tag != NAME_AS_TEXT)
            return {name.begin(), name.end()};
        const auto der = pkiASCIItoDER(std::string(textOf(name)));
        require(der.has_value(), VpnError::badPhase1Policy);
        return *der;
    }

    // Adds an address, a network, or a range, which is split into several networks.
    void addNetworks(uint8_t type, OctetReader& selector) {
        constexpr uint8_t ONE_ADDRESS = 1, NETWORK = 4, RANGE = 7;
        const uint32_t first = selector.u32();
        const uint32_t second = type == ONE_ADDRESS ? UINT32_MAX : selector.u32();
        require(!selector.failed() && (type == ONE_ADDRESS || type == NETWORK || type == RANGE),
                VpnError::malformedDownload);
        if (type != RANGE)
            return m_tunnel.networks.push_back({first & second, second});
        for (uint64_t next = first; next <= second;) {
            uint64_t size = next == 0 ? uint64_t{1} << 32 : uint64_t{1} << std::countr_zero(next);
            while (next + size - 1 > second)
                size /= 2;
            m_tunnel.networks.push_back({static_cast<uint32_t>(next), static_cast<uint32_t>(~(size - 1))});
            next += size;
        }
    }

    DownloadedTunnel m_tunnel;
    bool m_hasPolicy = false;
};

}  // namespace

std::variant<DownloadedTunnel, VpnError> readCcdPolicy(OctetView policy) {
    try {
        return PolicyReader(policy).tunnel();
    } catch (const VpnError error) {
        return error;
    }
}

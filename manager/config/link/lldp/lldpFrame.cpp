#include "manager/config/link/lldp/lldpFrame.h"

#include <algorithm>

#include "platform/octets/octetReader.h"

namespace {

enum TlvType {
    END = 0,
    CHASSIS_ID = 1,
    PORT_ID = 2,
    TIME_TO_LIVE = 3,
    SYSTEM_NAME = 5,
    SYSTEM_CAPABILITIES = 7,
    MANAGEMENT_ADDRESS = 8,
    ORGANISATION = 127,
};

constexpr uint32_t IEEE_802_1 = 0x0080c2;
constexpr int PORT_VLAN = 1;

constexpr uint32_t IEEE_802_3 = 0x00120f;
constexpr int MAC_PHY_CONFIGURATION = 1;

constexpr uint32_t LLDP_MED = 0x0012bb;
enum MedSubtype {
    MEDIA_CAPABILITIES = 1,
    NETWORK_POLICY = 2,
    EXTENDED_POWER = 4,
    HARDWARE_REVISION = 5,
    FIRMWARE_REVISION = 6,
    SOFTWARE_REVISION = 7,
    SERIAL_NUMBER = 8,
    MODEL_NAME = 10,
};
enum MediaDevice { GENERIC_ENDPOINT = 1, PHONE = 3 };
enum PolicyApplication { VOICE = 1, VOICE_SIGNALLING = 2 };

// For the TLVs of this software: an OUI that is not assigned to any organisation.
constexpr uint32_t OWN_ORGANISATION = 0x020000;
constexpr int SIGN_ON_VALUE = 1;

std::string printable(std::span<const uint8_t> bytes) {
    std::string text;
    std::ranges::copy_if(bytes, std::back_inserter(text), [](uint8_t byte) { return byte >= ' ' && byte < 0x7f; });
    return text;
}

// --- Reading ---

struct Tlv {
    int type;
    std::span<const uint8_t> value;
};

// Reads the next TLV. Returns std::nullopt at the end of the frame, or if the TLV is truncated.
std::optional<Tlv> nextTlv(OctetReader& frame) {
    const uint16_t typeAndLength = frame.u16();
    const Tlv tlv{typeAndLength >> 9, frame.take(typeAndLength & 0x1ff)};
    return tlv.type == END || frame.failed() ? std::nullopt : std::optional(tlv);
}

// The first octet is the application. The bits after it are: unknown policy, tagged, reserved, VLAN (12), priority (3),
// DSCP (6).
void readPolicy(std::span<const uint8_t> value, LldpNeighbour& neighbour) {
    if (value.size() < 4)
        return;
    const uint32_t bits = OctetReader(value.subspan(1)).u24();
    const bool unknown = bits & 1 << 23, tagged = bits & 1 << 22;
    const int vlan = bits >> 9 & 0xfff;
    if (unknown || vlan == 0xfff)
        return;
    const NetworkPolicy policy{.vlan = tagged ? vlan : 0, .priority = int(bits >> 6 & 7), .dscp = int(bits & 0x3f)};
    if (value[0] == VOICE)
        neighbour.voice = policy;
    else if (value[0] == VOICE_SIGNALLING)
        neighbour.voiceSignalling = policy;
}

void readOrganisationTlv(std::span<const uint8_t> value, LldpNeighbour& neighbour) {
    if (value.size() < 4)
        return;
    const uint32_t organisation = OctetReader(value).u24();
    const int subtype = value[3];
    value = value.subspan(4);
    if (organisation == IEEE_802_1 && subtype == PORT_VLAN && value.size() >= 2) {
        const int vlan = OctetReader(value).u16();
        if (vlan > 0 && vlan < 0xfff)
            neighbour.pvid = vlan;
    } else if (organisation == LLDP_MED && subtype == NETWORK_POLICY) {
        readPolicy(value, neighbour);
    } else if (organisation == LLDP_MED && subtype == MEDIA_CAPABILITIES && value.size() >= 3) {
        neighbour.isEndpoint = value[2] >= GENERIC_ENDPOINT && value[2] <= PHONE;
    }
}

// --- Writing ---

class TlvWriter {
public:
    TlvWriter& add(int type, std::span<const uint8_t> value) {
        const size_t length = std::min<size_t>(value.size(), 0x1ff);
        m_bytes.push_back(static_cast<uint8_t>(type << 1 | length >> 8));
        m_bytes.push_back(static_cast<uint8_t>(length));
        m_bytes.insert(m_bytes.end(), value.begin(), value.begin() + length);
        return *this;
    }
    TlvWriter& add(int type, std::initializer_list<uint8_t> value) { return add(type, std::span(value)); }

    TlvWriter& add(uint32_t organisation, int subtype, std::span<const uint8_t> value) {
        std::vector<uint8_t> content;
        for (const uint32_t byte : {organisation >> 16, organisation >> 8, organisation, uint32_t(subtype)})
            content.push_back(static_cast<uint8_t>(byte));
        content.insert(content.end(), value.begin(), value.end());
        return add(ORGANISATION, content);
    }
    void addMediaText(int subtype, const std::string& text) {
        constexpr size_t MAX_LENGTH = 32;
        if (!text.empty())
            add(LLDP_MED, subtype, bytesOf(text, MAX_LENGTH));
    }

    static std::span<const uint8_t> bytesOf(const std::string& text, size_t maxLength) {
        return {reinterpret_cast<const uint8_t*>(text.data()), std::min(text.size(), maxLength)};
    }

    std::vector<uint8_t> take() { return std::move(m_bytes); }

private:
    std::vector<uint8_t> m_bytes;
};

std::vector<uint8_t> macIdentifier(uint8_t kind, const MacAddress& address) {
    std::vector<uint8_t> identifier(1 + address.size(), kind);
    std::ranges::copy(address, identifier.begin() + 1);
    return identifier;
}

void addManagementAddress(TlvWriter& tlvs, uint32_t address) {
    constexpr uint8_t LENGTH = 5, IPV4 = 1, UNKNOWN_INTERFACE = 1, NO_OBJECT_ID = 0;
    const auto octet = [address](int shift) { return static_cast<uint8_t>(address >> shift); };
    tlvs.add(MANAGEMENT_ADDRESS,
             {LENGTH, IPV4, octet(24), octet(16), octet(8), octet(0), UNKNOWN_INTERFACE, 0, 0, 0, 0, NO_OBJECT_ID});
}

std::vector<uint8_t> linkConfiguration(const LinkState& link) {
    constexpr uint8_t NEGOTIATES = 0x03;
    // The operational MAU types of the standard.
    const int type = link.speed >= 1000  ? 30
                     : link.speed == 100 ? (link.fullDuplex ? 16 : 15)
                     : link.speed == 10  ? (link.fullDuplex ? 11 : 10)
                                         : 0;
    constexpr uint8_t UP_TO_100_FULL = 0x6c, UP_TO_1000_FULL = 0x01;
    return {NEGOTIATES, UP_TO_100_FULL, UP_TO_1000_FULL, 0, static_cast<uint8_t>(type)};
}

std::vector<uint8_t> policyOf(const NetworkPolicy& policy) {
    const uint32_t tagged = policy.vlan != 0;
    const uint32_t bits = tagged << 22 | policy.vlan << 9 | policy.priority << 6 | policy.dscp;
    return {VOICE, static_cast<uint8_t>(bits >> 16), static_cast<uint8_t>(bits >> 8), static_cast<uint8_t>(bits)};
}

std::vector<uint8_t> powerOf(int hundredthsOfAWatt) {
    constexpr uint8_t POWERED_DEVICE = 0x40, BY_THE_SWITCH = 0x10, HIGH_PRIORITY = 0x02;
    const int tenths = (hundredthsOfAWatt + 9) / 10;
    return {POWERED_DEVICE | BY_THE_SWITCH | HIGH_PRIORITY, static_cast<uint8_t>(tenths >> 8),
            static_cast<uint8_t>(tenths)};
}

// The three mandatory TLVs at the start of every frame.
TlvWriter identityOf(const LldpLocalSystem& local) {
    constexpr uint8_t CHASSIS_BY_MAC = 4, PORT_BY_MAC = 3;
    TlvWriter tlvs;
    tlvs.add(CHASSIS_ID, macIdentifier(CHASSIS_BY_MAC, local.address))
        .add(PORT_ID, macIdentifier(PORT_BY_MAC, local.address))
        .add(TIME_TO_LIVE, {static_cast<uint8_t>(local.ttl >> 8), static_cast<uint8_t>(local.ttl)});
    return tlvs;
}

void addSystem(TlvWriter& tlvs, const LldpLocalSystem& local) {
    constexpr uint8_t BRIDGE = 0x04, TELEPHONE = 0x20;
    constexpr size_t MAX_NAME_LENGTH = 255;
    tlvs.add(SYSTEM_NAME, TlvWriter::bytesOf(local.name, MAX_NAME_LENGTH))
        .add(SYSTEM_CAPABILITIES, {0, BRIDGE | TELEPHONE, 0, BRIDGE | TELEPHONE});
    if (local.ipAddress != 0)
        addManagementAddress(tlvs, local.ipAddress);
    tlvs.add(IEEE_802_3, MAC_PHY_CONFIGURATION, linkConfiguration(local.link));
}

void addMediaEndpoint(TlvWriter& tlvs, const LldpLocalSystem& local) {
    constexpr uint8_t SENDS_CAPABILITIES = 1 << 0, SENDS_POLICY = 1 << 1, SENDS_POWER = 1 << 4,
                      SENDS_INVENTORY = 1 << 5;
    const uint8_t capabilities[] = {0, SENDS_CAPABILITIES | SENDS_POLICY | SENDS_POWER | SENDS_INVENTORY, PHONE};
    tlvs.add(LLDP_MED, MEDIA_CAPABILITIES, capabilities).add(LLDP_MED, NETWORK_POLICY, policyOf(local.voice));
    if (local.power > 0)
        tlvs.add(LLDP_MED, EXTENDED_POWER, powerOf(local.power));
    tlvs.addMediaText(HARDWARE_REVISION, local.hardware);
    tlvs.addMediaText(FIRMWARE_REVISION, local.firmware);
    tlvs.addMediaText(SOFTWARE_REVISION, local.software);
    tlvs.addMediaText(SERIAL_NUMBER, local.serialNumber);
    tlvs.addMediaText(MODEL_NAME, local.model);
}

std::vector<uint8_t> frameOf(TlvWriter& tlvs, const LldpLocalSystem& local) {
    tlvs.add(END, std::span<const uint8_t>());
    return linkFrame(LLDP_GROUP, local.address, EtherType::Lldp, tlvs.take());
}

}  // namespace

std::optional<LldpNeighbour> readLldpFrame(std::span<const uint8_t> frame) {
    OctetReader rest(linkFrameContent(frame));
    LldpNeighbour neighbour;
    for (const int type : {CHASSIS_ID, PORT_ID}) {
        const auto tlv = nextTlv(rest);
        if (!tlv || tlv->type != type || tlv->value.size() < 2)
            return std::nullopt;
        neighbour.id.append(tlv->value.begin(), tlv->value.end()).push_back('\0');
    }
    const auto ttl = nextTlv(rest);
    if (!ttl || ttl->type != TIME_TO_LIVE || ttl->value.size() < 2)
        return std::nullopt;
    neighbour.ttl = OctetReader(ttl->value).u16();

    while (const auto tlv = nextTlv(rest)) {
        if (tlv->type == SYSTEM_NAME)
            neighbour.systemName = printable(tlv->value);
        else if (tlv->type == ORGANISATION)
            readOrganisationTlv(tlv->value, neighbour);
    }
    return neighbour;
}

std::vector<uint8_t> buildLldpFrame(const LldpLocalSystem& local) {
    TlvWriter tlvs = identityOf(local);
    if (local.ttl != 0) {
        addSystem(tlvs, local);
        addMediaEndpoint(tlvs, local);
    }
    return frameOf(tlvs, local);
}

std::vector<uint8_t> buildLldpSignOnFrame(const LldpLocalSystem& local, const std::string& value) {
    TlvWriter tlvs = identityOf(local);
    tlvs.add(OWN_ORGANISATION, SIGN_ON_VALUE, TlvWriter::bytesOf(value, value.size()));
    return frameOf(tlvs, local);
}

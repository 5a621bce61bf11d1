#include "manager/provisioning/specialVariables.h"

#include <algorithm>
#include <charconv>

#include "manager/config/dhcp/dhcpLease.h"
#include "manager/config/dhcp/dhcpV6Lease.h"
#include "manager/config/link/voiceVlan.h"
#include "manager/data/dialPlan.h"
#include "manager/data/setting.h"
#include "platform/console/console.h"

namespace {

// Returns std::nullopt unless the text starts with a digit.
std::optional<uint16_t> leadingNumber(std::string_view text) {
    uint16_t number = 0;
    if (std::from_chars(text.data(), text.data() + text.size(), number).ec != std::errc())
        return std::nullopt;
    return number;
}

template <bool (*set)(int)>
bool asNumber(std::string_view text) {
    const auto number = leadingNumber(text);
    return number && set(*number);
}

// Stores a value as if the phone itself had changed it, regardless of its origin.
template <DATA_TAG tag>
bool store(int number) {
    return setSetting<tag>(number);
}

// A phone with a manually configured address also keeps its configured VLAN.
bool mayChangeVlan() {
    return !lldpVlanFlags.voiceVlan && (dhcpHasLease() || dhcpV6HasLease());
}

bool setTagging(std::string_view value) {
    return !mayChangeVlan() || setSetting<eDATA_L2Q>(leadingNumber(value).value_or(0));
}

bool setVlan(int vlan) {
    const int isTagged = setting<eDATA_L2QSTAT>();
    if (!mayChangeVlan() || (vlan == 0 && isTagged)) {
        printLine("VfnL2Qvlan(): L2QVLAN setting intentionally ignored: %d. l2qstat = %d", vlan, isTagged);
        return true;
    }
    printLine("VfnL2Qvlan(): setting L2QVLAN to data manager %d", vlan);
    return setSetting<eDATA_L2QVLAN>(vlan);
}

bool setHeadsetSignalling(int mode) {
    if (!setSetting<eDATA_HEADSYS>(mode))
        return false;
    headsysIsScripted = true;
    return true;
}

bool setVpnTts(int flag) {
    if (flag > 1)
        return false;
    vpnTts = flag;
    return true;
}

// The craft menu opens with the code in NVPROCPSWD, whose validation may have rejected the new one.
bool setCraftCode(std::string_view code) {
    return setSetting<eDATA_PROCPSWD>(code) && setting<eDATA_NVPROCPSWD>() == code;
}

struct SpecialVariable {
    std::string_view name;
    bool (*set)(std::string_view value);
};
constexpr SpecialVariable VARIABLES[] = {
    {"L2Q", setTagging},
    {"L2QVLAN", asNumber<setVlan>},
    {"PHNCC", dialplan_set_country_code},
    {"PHNDPLENGTH", asNumber<dialplan_set_national_length>},
    {"PHNIC", dialplan_set_intl_access_code},
    {"PHNLD", dialplan_set_national_prefix},
    {"PHNLDLENGTH", asNumber<dialplan_set_local_length>},
    {"PHNOL", dialplan_set_outside_line_code},
    {"GUESTLOGINSTAT", asNumber<store<eDATA_GUESTLOGINSTAT>>},
    {"GUESTDURATION", asNumber<store<eDATA_GUESTDURATION>>},
    {"GUESTWARNING", asNumber<store<eDATA_GUESTWARNING>>},
    {"USBLOGINSTAT", asNumber<store<eDATA_USBLOGINSTAT>>},
    {"HEADSYS", asNumber<setHeadsetSignalling>},
    {"VPNTTS", asNumber<setVpnTts>},
    {"PROCPSWD", setCraftCode},
};

}  // namespace

std::optional<bool> setSpecialVariable(const std::string& name, const std::string& value) {
    const SpecialVariable* variable = std::ranges::find(VARIABLES, name, &SpecialVariable::name);
    return variable == std::end(VARIABLES) ? std::nullopt : std::optional(variable->set(value));
}

// Stands in for IKE until it is part of the phone: it never starts, which the user is told.
#include "manager/vpn/ike/ike.h"

std::optional<Octets> ikeSecret(GatewayVendor, const std::string& text) {
    return Octets(text.begin(), text.end());
}
bool ike_start(IkePorts, uint32_t, IpsecSas&, IkeOwner&) {
    return false;
}
void ike_stop() {}
void isakmp_start_xauth(const IkeTunnel&, const Phase1Options&) {}
void isakmp_answer_xauth(const XauthRequest&) {}
void start_dhcp_config_download(uint32_t) {}
void isakmp_acquire(const IpsecSelector&) {}
void send_phase2_delete(const std::vector<IpsecSa>&) {}
void isakmp_delete_sas(TellGateway) {}
bool isakmp_sa_exists() {
    return false;
}
std::optional<IkeCfgRecord> get_dhcp_cfg() {
    return std::nullopt;
}
std::string ike_get_app_version() {
    return {};
}

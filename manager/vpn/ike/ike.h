// IKEv1 with a VPN gateway: phase 1, XAUTH, configuration mode and quick mode.
//
// Thread-safe, but ike_start and ike_stop must not be called in the thread "ike", which does the work. Most functions
// only post a request to it; the IkeListener gets the result later. Addresses are in host byte order.
#pragma once

#include "manager/vpn/ike/ikeListener.h"

// Starts the thread and opens UDP ports on `localAddress`, the phone's address outside the tunnel. Stops IKE first if
// it is running. Returns false if no port could be opened or the thread could not be started.
bool ike_start(IkePorts ports, uint32_t localAddress, IpsecSas& sas, IkeListener& listener);
void ike_stop();  // joins the thread; afterwards the listener is no longer called

// Initiates phase 1 and XAUTH with the gateway of `tunnel`, and closes all earlier phase 1 SAs and attempts. If the
// phone is already connected to this gateway, the attempt succeeds at once instead. Returns the number of the attempt,
// which IkeListener::phase1Ended repeats, or 0 if IKE is not running. If the tunnel needs a phone certificate and there
// is none, the call blocks while it generates one.
uint32_t isakmp_start_xauth(const IkeTunnel& tunnel, const Phase1Options& options = {});
void isakmp_answer_xauth(const XauthRequest& request);  // sends `request.reply`, which the listener has filled in
// Requests an address and name servers from the gateway (configuration mode), for IkeListener::configurationReceived.
// `requestedAddress` is 0 for any address.
void start_dhcp_config_download(uint32_t requestedAddress = 0);

// Negotiates a pair of IPsec SAs for this traffic (quick mode). If there is no phase 1 SA, it first initiates one with
// the tunnel of the last attempt, but fails if ike_may_log_in() returns false.
void isakmp_acquire(const IpsecSelector& selector);
void isakmp_renew();  // rekeys the IPsec SAs of all traffic, because the gateway may have lost the current ones
void send_phase2_delete(const std::vector<IpsecSa>& inbound);  // sends a delete payload for these SAs
void isakmp_delete_sas(NotifyGateway notify);                  // closes all phase 1 SAs; the IPsec SAs stay

// --- The current state ---
// What the gateway has assigned to the phone in configuration mode. Returns std::nullopt if it has assigned nothing or
// no phase 1 SA is established.
std::optional<IkeCfgRecord> get_dhcp_cfg();
std::optional<Phase1Info> ike_get_p1_sa_info();  // returns std::nullopt if no phase 1 SA is established
// Returns whether the phone may log in automatically. False for LOGIN_INTERVAL after the gateway has refused the
// password or the phone has refused to send one. ike_stop() resets this.
bool ike_may_log_in();

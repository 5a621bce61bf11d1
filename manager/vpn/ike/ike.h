// The phone's side of IKE: it agrees with a VPN gateway on keys, user and address.
//
// One thread, "ike", owns every negotiation and never waits. The calls below may come from any other: they leave a
// request there and return, and the owner is told what comes of it.
#pragma once

#include "manager/vpn/ike/ikeOwner.h"

// Opens the ports on the phone's address outside the tunnel. False when there is none to be had, or no thread. While it
// runs already, it is stopped first.
bool ike_start(IkePorts ports, uint32_t localAddress, IpsecSas& sas, IkeOwner& owner);
void ike_stop();  // returns when the thread has ended: nobody is called any more

// Phase 1 and XAUTH. Answers the number of the attempt, or 0 when IKE does not run. With a phase 1 that is already
// there it is done at once.
uint32_t isakmp_start_xauth(const IkeTunnel& tunnel, const Phase1Options& options = {});
void isakmp_answer_xauth(const XauthRequest& request);           // with its reply filled in
void start_dhcp_config_download(uint32_t requestedAddress = 0);  // a gateway may also send its record unasked

// A pair of SAs for this traffic. Starts phase 1 with the last tunnel if there is none.
void isakmp_acquire(const IpsecSelector& selector);
void isakmp_renew();  // another phase 1 with other keys, beside those that there are
void send_phase2_delete(const std::vector<IpsecSa>& inbound);  // tells the gateway that they are gone
void isakmp_delete_sas(TellGateway tell);

// --- Answered at once ---
std::optional<IkeCfgRecord> get_dhcp_cfg();  // what has arrived so far; none before phase 1 is done
std::optional<Phase1Facts> ike_get_p1_sa_info();
bool ike_may_log_in();  // by itself: not soon after the gateway has refused the user

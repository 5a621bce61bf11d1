// The phone's side of IKE (version 1): it agrees with a VPN gateway on keys, user and address.
//
// The thread "ike" does all the work. It must not call ike_start or ike_stop itself; otherwise any thread may call.
// Most functions only leave a request, and the IkeListener is told the result later. Addresses have their first octet
// in the highest byte.
#pragma once

#include "manager/vpn/ike/ikeListener.h"

// Starts the thread and opens ports on the phone's address outside the tunnel. If IKE runs already, it is stopped
// first. False: no port could be opened, or no thread started.
bool ike_start(IkePorts ports, uint32_t localAddress, IpsecSas& sas, IkeListener& listener);
void ike_stop();  // waits until the thread has ended; afterwards the listener is no longer called

// Begins phase 1 and XAUTH with the gateway of `tunnel`, and ends every earlier phase 1 and attempt. But if the phone
// is already connected to this gateway, the attempt succeeds at once. Returns the number of the attempt, which
// IkeListener::phase1Ended repeats; 0: IKE does not run. If the tunnel needs a certificate of the phone and there is
// none, this call takes long, since it makes one.
uint32_t isakmp_start_xauth(const IkeTunnel& tunnel, const Phase1Options& options = {});
void isakmp_answer_xauth(const XauthRequest& request);  // sends the reply, which the listener has filled in
// Asks the gateway for an address and name servers. IkeListener::configurationReceived gets them, or none if that
// fails. `requestedAddress` 0: any will do.
void start_dhcp_config_download(uint32_t requestedAddress = 0);

// Agrees on a pair of SAs for this traffic. Without a phase 1 it begins one with the tunnel of the last attempt, but
// fails if ike_may_log_in() is false.
void isakmp_acquire(const IpsecSelector& selector);
void isakmp_renew();  // agrees on new SAs for all traffic, because the gateway may have forgotten the present ones
void send_phase2_delete(const std::vector<IpsecSa>& inbound);  // tells the gateway that the phone has dropped these SAs
void isakmp_delete_sas(NotifyGateway notify);                  // ends every phase 1; the SAs for traffic stay

// --- These answer at once ---
// What the gateway has lent the phone. None: it has lent nothing, or no phase 1 is established.
std::optional<IkeCfgRecord> get_dhcp_cfg();
std::optional<Phase1Info> ike_get_p1_sa_info();  // none: no phase 1 is established
// Whether the phone may log in again by itself. False for 35 minutes after the gateway has refused the password, or
// the phone has refused to send one. ike_stop() forgets that.
bool ike_may_log_in();

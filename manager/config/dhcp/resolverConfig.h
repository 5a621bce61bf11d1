// The name servers of the machine, for the programs beside the phone.
#pragma once

void dnsWriteResolverConfig();  // those of the settings
void VPN_ResetDNS();            // none, until they are written again
bool dnsHasNameServer();        // whether an IPv4 server is among those written last

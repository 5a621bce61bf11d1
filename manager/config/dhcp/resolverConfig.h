// Writes the machine's list of name servers (resolv.conf), for the programs that the phone starts. The phone itself
// asks the name servers in its settings.
#pragma once

void dnsWriteResolverConfig();  // writes the name servers in the settings
void VPN_ResetDNS();            // clears the list for a new tunnel, which may not have name servers
bool dnsHasNameServer();        // returns true if the list contains an IPv4 server

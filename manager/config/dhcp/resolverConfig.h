// Writes the machine's list of name servers (resolv.conf), for the programs that the phone starts. The phone itself
// does not read it.
#pragma once

void dnsWriteResolverConfig();  // writes the name servers of the settings
void VPN_ResetDNS();            // empties the list, until dnsWriteResolverConfig is called again
bool dnsHasNameServer();        // true: the list contains an IPv4 server

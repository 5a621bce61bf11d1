// Writes the machine's list of name servers (resolv.conf), for the programs that the phone starts. The phone itself
// asks the servers of its settings.
#pragma once

void dnsWriteResolverConfig();  // writes the name servers of the settings
void VPN_ResetDNS();            // empties the list: a tunnel begins, perhaps without name servers
bool dnsHasNameServer();        // true: the list contains an IPv4 server

// The name servers of the machine, for the programs beside the phone.
#pragma once

void dnsWriteResolverConfig();  // those of the settings

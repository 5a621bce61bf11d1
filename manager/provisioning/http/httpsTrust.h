// Which servers the HTTP client believes.
#pragma once

#include <string>

#include "platform/network/tlsOptions.h"

// Those of the certificate store, that have not been revoked and, if the settings say so, bear the name of the host.
// Dates do not count while the clock is not set, nor below the maker's own root. A new phone, without a clock and
// without authorities of its administrator, believes any chain whose signatures hold: so it first reaches its server.
//
// File servers say whom else to believe, so for them the additions of plain scripts do not count.
TlsOptions httpsOptions(std::function<std::string()> hostInTurn, bool withAdditions);

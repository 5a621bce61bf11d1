// Which servers the HTTP client believes.
#pragma once

#include <string>

#include "platform/network/tlsOptions.h"

// Those of the certificate store, that have not been revoked and, if the settings say so, bear the name of the host.
// Dates do not count while the clock is not set, nor below the maker's own root. A new phone, without a clock and
// without authorities of its administrator, believes any chain whose signatures hold: so it first reaches its server.
//
// A file server says whom to believe, and how to ask about them. So one without authorities also believes the first
// that it meets later, as long as it has never had a script; and a responder's silence keeps it from none.
enum class Peer { any, fileServer };
TlsOptions httpsOptions(std::function<std::string()> hostInTurn, Peer peer);

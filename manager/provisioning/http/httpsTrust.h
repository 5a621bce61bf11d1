// Which servers the HTTP client believes when it connects by TLS.
#pragma once

#include <string>

#include "platform/network/tlsOptions.h"

// The client believes a certificate if an authority of the phone's certificate store has issued it, it has not run out
// or been revoked and, if the settings say so, it names the host. Exceptions:
// - Dates do not count while the phone does not know the time, nor below the maker's own root.
// - A phone that has neither the time nor an authority of its site believes every chain whose signatures are right.
// - `Peer::fileServer`: the file server tells the phone which authorities to believe and which OCSP responders to ask.
//   So a phone without an authority believes it at any time, and a responder that does not answer is no obstacle.
enum class Peer { any, fileServer };

// `hostInTurn` answers the host that is being connected to: it changes with each redirect.
TlsOptions httpsOptions(std::function<std::string()> hostInTurn, Peer peer);

// Which servers the HTTP client believes when it connects by TLS.
#pragma once

#include <string>

#include "platform/network/tlsOptions.h"

// The client believes a certificate if an authority of the phone's certificate store has issued it, it is valid now, it
// is not revoked and, if the settings say so, it names the host. Exceptions:
// - Dates do not count while the phone does not know the time.
// - Dates, revocation and the host's name do not count for a certificate whose chain ends in the maker's own root.
// - A phone without downloaded authorities believes any issuer whose signatures are right; for `Peer::other` only while
//   it does not know the time.
// - `Peer::fileServer` is believed even if no OCSP responder knows it: it may bring the right OCSP settings.
enum class Peer { other, fileServer };

// `currentHost` answers to which host the client is connecting: a redirect may lead to another one.
TlsOptions httpsOptions(std::function<std::string()> currentHost, Peer peer);

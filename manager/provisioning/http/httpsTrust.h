// Decides which servers the HTTP client trusts when it connects over TLS.
#pragma once

#include <string>

#include "platform/network/tlsOptions.h"

// A certificate is trusted if it has been issued by an authority in the phone's certificate store, is currently valid,
// has not been revoked and, if the settings require it, matches the host name. Exceptions:
// - Validity dates are ignored while the phone does not know the time.
// - Validity dates, revocation and the host name are ignored if the chain ends in the manufacturer's own root.
// - A phone without downloaded authorities trusts any issuer if the signatures are valid; for `Peer::other` only while
//   it does not know the time.
// - `Peer::fileServer` is trusted even if no OCSP responder knows it, since it may provide the correct OCSP settings.
enum class Peer { other, fileServer };

// `currentHost` returns the host to which the client is connecting, which may change with a redirect.
TlsOptions httpsOptions(std::function<std::string()> currentHost, Peer peer);

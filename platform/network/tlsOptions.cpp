/*
 * Configures an OpenSSL context from TlsOptions. The context keeps a pointer to the options,
 * through which verifyCertificate finds them again when OpenSSL calls it during a handshake.
 * Outside the board, an environment variable can also turn on the logging of keys.
 */
#include "platform/network/tlsOptions.h"

#include <fcntl.h>
#include <openssl/ssl.h>

#include <cstdlib>
#include <string>

#include "platform/files/descriptor.h"
#include "platform/host/host.h"

namespace {

// "!" removes ciphers for good, while "-" lets later entries bring them back. The AES suites named
// after "-SSLv3" therefore return, at the end of the list.
constexpr char CIPHER_LIST[] =
    "FIPS:!ADH:!DSS:-SSLv3:DHE-RSA-AES256-SHA:AES256-SHA:DHE-RSA-AES128-SHA:AES128-SHA:!aNULL:!PSK";
constexpr int KEYS_OF_80_BITS = 1;  // OpenSSL security level 1: RSA keys from 1024 bits, no SHA-1 or MD5
constexpr int ANY_SIGNATURE = 0;    // level 0, since handshakes before TLS 1.2 are signed with SHA-1 and MD5

int optionsIndex() {
    // The index is reserved once for the whole process. Storing and reading must use the same one,
    // or the options would not be found.
    static const int index = SSL_CTX_get_ex_new_index(0, nullptr, nullptr, nullptr, nullptr);
    return index;
}

int verifyCertificate(int accepted, X509_STORE_CTX* chain) {
    // The way back to the options leads from the chain to its connection, and from there to the
    // context.
    const auto* connection = static_cast<SSL*>(X509_STORE_CTX_get_ex_data(chain, SSL_get_ex_data_X509_STORE_CTX_idx()));
    const auto* options = static_cast<TlsOptions*>(SSL_CTX_get_ex_data(SSL_get_SSL_CTX(connection), optionsIndex()));
    if (!options->verify)
        return accepted;
    const bool verdict = options->verify(accepted, chain);
    // The stored error must agree with the verdict, because TlsStream reads it after a failed
    // handshake to tell a rejected certificate from a protocol error.
    if (verdict)
        X509_STORE_CTX_set_error(chain, X509_V_OK);
    else if (X509_STORE_CTX_get_error(chain) == X509_V_OK)
        X509_STORE_CTX_set_error(chain, X509_V_ERR_APPLICATION_VERIFICATION);
    return verdict;
}

const char* keyLogFile() {
    return hostIsBoard() ? nullptr : std::getenv("SSLKEYLOGFILE");
}

void logKey(const SSL*, const char* key) {
    // The file is opened for each line and in append mode, so that connections add to it without
    // overwriting each other. Only its owner may read a newly created file.
    const Descriptor file(open(keyLogFile(), O_WRONLY | O_APPEND | O_CREAT | O_CLOEXEC, 0600));
    const std::string line = std::string(key) + '\n';
    [[maybe_unused]] const ssize_t written = write(file.get(), line.data(), line.size());
}

int verifyMode(TlsRole role, const TlsOptions& options) {
    if (role == TlsRole::client)
        return SSL_VERIFY_PEER;
    // SSL_VERIFY_PEER alone would request a certificate but still accept a client that sends none.
    // With SSL_VERIFY_NONE, the server does not request one.
    return options.needsClientCertificate ? SSL_VERIFY_PEER | SSL_VERIFY_FAIL_IF_NO_PEER_CERT : SSL_VERIFY_NONE;
}

}  // namespace

bool applyTlsOptions(SSL_CTX* context, TlsRole role, const TlsOptions& options) {
    SSL_CTX_set_security_level(context, options.onlyTls12 ? KEYS_OF_80_BITS : ANY_SIGNATURE);
    SSL_CTX_set_min_proto_version(context, options.onlyTls12 ? TLS1_2_VERSION : TLS1_VERSION);
    SSL_CTX_set_max_proto_version(context, TLS1_2_VERSION);
    // Without a session cache and tickets, a later connection cannot resume a session and so skip
    // the check of the certificate.
    SSL_CTX_set_session_cache_mode(context, SSL_SESS_CACHE_OFF);
    SSL_CTX_set_options(context, SSL_OP_NO_COMPRESSION | SSL_OP_NO_TICKET | SSL_OP_LEGACY_SERVER_CONNECT);
    if (options.secureRenegotiation)
        SSL_CTX_clear_options(context, SSL_OP_LEGACY_SERVER_CONNECT);
    // The DHE suites need Diffie-Hellman parameters on a server. OpenSSL chooses them to suit the
    // key.
    SSL_CTX_set_dh_auto(context, 1);
    // Only the pointer is stored. verifyCertificate reads it as const again.
    SSL_CTX_set_ex_data(context, optionsIndex(), const_cast<TlsOptions*>(&options));
    SSL_CTX_set_verify(context, verifyMode(role, options), verifyCertificate);
    if (keyLogFile())
        SSL_CTX_set_keylog_callback(context, logKey);
    // The certificates are loaded last, when the security level that applies to them is already
    // set, and not at all if the cipher list was rejected.
    return SSL_CTX_set_cipher_list(context, CIPHER_LIST) == 1 &&
           (!options.loadCertificates || options.loadCertificates(context));
}

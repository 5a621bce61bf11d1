// Mutual authentication of the phone and its call server during a registration. The phone offers its mechanisms in the
// discovery request, and the server chooses one. After a key exchange, a session (manager/ras/h235/) signs and encrypts
// the messages.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <span>

#include "manager/ras/h235/cryptoSession.h"
#include "manager/ras/registration/clientInfo.h"
#include "platform/h323/messages/h225.h"

class RasSecurity {
public:
    using Session = std::shared_ptr<ICryptoSession>;

    enum class Verdict {
        AGREED,         // on a key exchange, a DES challenge, or no authentication
        AGREED_ON_TLS,  // the registration request must be sent through a TLS connection
        UNUSABLE,       // ignore the confirmation
        WRONG_KEYS,     // the server has another password for the extension, or the confirmation is forged
    };

    explicit RasSecurity(std::function<void(Session)> onNewSession = [](const Session&) {})
        : m_onNewSession(std::move(onNewSession)) {}

    // Returns true if the settings require a key exchange or TLS for this user.
    static bool requiresAuthentication(const ClientInfo& client);
    // Returns true if requiresAuthentication(), but the confirmation chooses TLS and is not signed, so that it may be
    // forged. The caller then waits a moment for one that is signed.
    static bool shouldAwaitSignedConfirmation(const ClientInfo& client, const h225::GatekeeperConfirm& confirm);

    // Replaces the session, and adds the phone's offer to the request: to resume the previous key exchange, or to start
    // a new one. Adds nothing without a user. Returns false if no keys can be generated; the request must not be sent
    // then.
    bool offer(const ClientInfo& client, h225::GatekeeperRequest& request);
    // Applies the server's choice. `octets` is the complete encoded message, whose signature is checked.
    Verdict agree(const ClientInfo& client, const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets);
    // Adds the authentication that the server has chosen to a registration request: for TLS the password itself, for
    // DES the server's challenge, encrypted with the password. Adds nothing if the server requires none, nor after a
    // key exchange, since the message is signed then.
    void addAuthentication(const ClientInfo& client, h225::RegistrationRequest& request) const;

    const Session& session() const { return m_session; }  // nullptr before offer() and after DeleteSession()
    // Returns true for a session from a key exchange ("EKE"), even if it has no valid keys because the server has not
    // resumed it yet.
    bool isEkeSession() const;
    void RenewSession(Session session);  // replaces the session, and passes the new one to onNewSession
    void DeleteSession() { RenewSession(nullptr); }

    // Call after each registration. Stores a session from a key exchange in the settings, to resume it after a restart.
    void saveSession() const;
    static void resetSavedSession();
    void clearSessions();  // clears both the current and the saved session

private:
    Verdict handleChallenge(const ClientInfo& client, const h225::GatekeeperConfirm& confirm);
    // Completes or resumes a key exchange, and checks the signature of the confirmation with the new keys.
    Verdict ValidateGCF(const ClientInfo& client, const h235::ClearToken& token, std::span<const uint8_t> octets);
    // Returns nullptr if the key exchange has failed.
    Session sessionFrom(const ClientInfo& client, const h235::ClearToken& token) const;

    const std::function<void(Session)> m_onNewSession;
    Session m_session;
    std::optional<DHLocalKey> m_localKey;         // offered in the last discovery request
    std::optional<h235::ClearToken> m_challenge;  // must be encrypted with the password
    bool m_tls = false;
};

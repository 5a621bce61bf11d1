// How the phone and its call server prove themselves to each other during a registration. The phone offers its ways in
// the discovery request, and the server chooses one. If that is a key exchange, a session (manager/ras/h235/) signs and
// encrypts what follows.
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
        AGREED,         // on keys, on a DES challenge, or on no proof at all
        AGREED_ON_TLS,  // the registration request must go through a TLS connection
        UNUSABLE,       // the answer is ignored
        WRONG_KEYS,     // the server has another password for the extension, or somebody else has sent the answer
    };

    explicit RasSecurity(std::function<void(Session)> onNewSession = [](const Session&) {})
        : m_onNewSession(std::move(onNewSession)) {}

    // True: the settings let this user log in only with keys or TLS.
    static bool needsProof(const ClientInfo& client);
    // True: this user needs proof, but the confirmation chooses TLS and is not signed. The caller then waits a moment
    // for one that is signed with keys.
    static bool shouldAwaitKeys(const ClientInfo& client, const h225::GatekeeperConfirm& confirm);

    // Begins a session, in place of the present one, and adds the phone's offer to the request: to resume the last key
    // exchange, or to begin a new one. Without a user it adds nothing. False: no keys can be made, and the request must
    // not be sent.
    bool offer(const ClientInfo& client, h225::GatekeeperRequest& request);
    // Takes what the server has chosen in its confirmation. `octets` is the whole message, for its signature.
    Verdict agree(const ClientInfo& client, const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets);
    // Adds the proof that the server has chosen to a registration request: for TLS the password itself, for DES the
    // server's challenge, encrypted with the password. Adds nothing if the server wants no proof, nor after a key
    // exchange, where the signature of the message is the proof.
    void prove(const ClientInfo& client, h225::RegistrationRequest& request) const;

    const Session& session() const { return m_session; }  // null before offer() and after DeleteSession()
    // True for a session from a key exchange ("EKE"), even before the server has resumed it: it has no valid keys then.
    bool isEkeSession() const;
    void RenewSession(Session session);  // replaces the present session, and passes the new one to onNewSession
    void DeleteSession() { RenewSession(nullptr); }

    // Call it after each registration. The settings keep a session from a key exchange, to resume it after a restart.
    void saveSession() const;
    static void resetSavedSession();
    void clearSessions();  // the present session and the saved one

private:
    Verdict handleChallenge(const ClientInfo& client, const h225::GatekeeperConfirm& confirm);
    Verdict ValidateGCF(const ClientInfo& client, const h235::ClearToken& token, std::span<const uint8_t> octets);
    Session sessionFrom(const ClientInfo& client, const h235::ClearToken& token) const;  // null: there are no keys

    const std::function<void(Session)> m_onNewSession;
    Session m_session;
    std::optional<DHLocalKey> m_localKey;         // offered in the last discovery request
    std::optional<h235::ClearToken> m_challenge;  // to be encrypted with the password
    bool m_tls = false;
};

// How the phone and its call server prove themselves to each other: what the phone offers, what the server chooses, and
// the session that comes of it.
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
        AGREED,
        AGREED_ON_TLS,
        UNUSABLE,
        WRONG_KEYS,  // the server has another password for the extension
    };

    explicit RasSecurity(std::function<void(Session)> onNewSession = [](const Session&) {})
        : m_onNewSession(std::move(onNewSession)) {}

    // Whether this user is only to be logged in with keys or TLS, whatever an answer in the server's name says.
    static bool needsProof(const ClientInfo& client);
    // Whether this answer, which wants TLS, proves nothing as yet, while the server could prove another by keys.
    static bool awaitsKeysBefore(const ClientInfo& client, const h225::GatekeeperConfirm& confirm);

    // Resumes the last key exchange of this user or begins a new one. False when there are no keys to be had.
    bool offer(const ClientInfo& client, h225::GatekeeperRequest& request);
    Verdict agree(const ClientInfo& client, const h225::GatekeeperConfirm& confirm, std::span<const uint8_t> octets);
    // By password. In a key-exchange session every message is signed instead.
    void prove(const ClientInfo& client, h225::RegistrationRequest& request) const;

    const Session& session() const { return m_session; }  // may be null
    bool isEkeSession() const;
    void RenewSession(Session session);
    void DeleteSession() { RenewSession(nullptr); }

    // A key-exchange session outlives a restart.
    void saveSession() const;
    static void resetSavedSession();
    void forgetSessions();  // both the present and the saved one

private:
    Verdict takeChallenge(const ClientInfo& client, const h225::GatekeeperConfirm& confirm);
    Verdict ValidateGCF(const ClientInfo& client, const h235::ClearToken& token, std::span<const uint8_t> octets);
    Session sessionFrom(const ClientInfo& client, const h235::ClearToken& token) const;  // null: there are no keys

    const std::function<void(Session)> m_onNewSession;
    Session m_session;
    std::optional<DHLocalKey> m_localKey;
    std::optional<h235::ClearToken> m_challenge;
    bool m_tls = false;
};

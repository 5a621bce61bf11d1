// Rechecks the certificates of long-lived connections every SERVER_CERT_RECHECK_HOURS, and closes a connection if its
// certificate has expired or been revoked.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "manager/digcert/certificate.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/mutex.h"

class CertVerify {
public:
    // Must close the connection. Called at most once, by the task "tCertManager", without any lock held.
    using Callback = std::function<void(const X509* certificate)>;

    static CertVerify& GetInstance();

    // Starts the checks of a connection's certificate, and keeps references to both certificates. Thread-safe. Returns
    // false if the name is in use, five connections are already registered, or an argument is null.
    bool Register(const std::string& name, X509* certificate, X509* issuer, Callback callback);
    // Stops the checks. Thread-safe. Returns false if the name is not registered. If the certificate has just failed a
    // check, the callback may still run afterwards.
    bool Unregister(const std::string& name);

    // Closes the connections whose certificate has expired or is not accepted by ocsp_verify() (revocation.h). If that
    // returns OCSP_UNKNOWN, the connection stays open for at most about another hour. Blocks until the responders
    // reply, so only "tCertManager" may call it; others call recheckServerCertificates().
    //
    // Returns when to call it again: in 30 seconds if a certificate's status is unknown, otherwise after
    // SERVER_CERT_RECHECK_HOURS, or never if that is 0.
    Deadline Verify();

private:
    struct Registration {
        Certificate certificate;
        Certificate issuer;
        Callback callback;
    };
    using Registrations = std::map<std::string, std::shared_ptr<const Registration>>;

    Registrations registrations() const;
    // Removes an entry. Returns false if it has already been removed, even if another connection now uses its name.
    bool remove(const Registrations::value_type& entry);

    mutable Mutex m_mutex;
    Registrations m_registrations;
    // When connections whose certificate status is still unknown are closed. Deadline::never() if there are none.
    Deadline m_unknownStatusDeadline = Deadline::never();
};

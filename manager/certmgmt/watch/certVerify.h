// Checks the certificates of connections that stay open for long. Every SERVER_CERT_RECHECK_HOURS the phone checks
// again whether they have expired or been revoked, and if so, the connection ends.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "manager/digcert/certificate.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/mutex.h"

class CertVerify {
public:
    // Must end the connection. It is called at most once, by the task "tCertManager", which holds no lock meanwhile.
    using Callback = std::function<void(const X509* certificate)>;

    static CertVerify& GetInstance();

    // Begin and end the checks of a connection's certificate. Any task may call. Register() keeps references to both
    // certificates. False: the name is in use, five connections are registered already, or an argument is null.
    bool Register(const std::string& name, X509* certificate, X509* issuer, Callback callback);
    // False: the name is not registered. If its certificate has just failed, the callback may still run after this.
    bool Unregister(const std::string& name);

    // Ends the connections whose certificate has expired, or is not accepted by ocsp_verify() (revocation.h). If that
    // answers OCSP_UNKNOWN, the connection goes on for about an hour at most. Only for "tCertManager", since it waits
    // for the responders: others call recheckServerCertificates().
    //
    // Returns when to call it again: in 30 seconds while an answer is missing, otherwise after
    // SERVER_CERT_RECHECK_HOURS, or never if that is 0.
    Deadline Verify();

private:
    struct Registration {
        Certificate certificate;
        Certificate issuer;
        Callback callback;
    };
    using Registrations = std::map<std::string, std::shared_ptr<const Registration>>;

    Registrations all() const;
    // Removes an entry. False: it has gone meanwhile, even if another connection now has the same name.
    bool withdraw(const Registrations::value_type& entry);

    mutable Mutex m_mutex;
    Registrations m_registrations;
    // Until then connections stay open without a responder's answer. Never: no answer is missing.
    Deadline m_deadline = Deadline::never();
};

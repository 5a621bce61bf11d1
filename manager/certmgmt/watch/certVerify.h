// The certificates of connections that last: every SERVER_CERT_RECHECK_HOURS they are checked again.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "manager/digcert/certificate.h"
#include "platform/tasks/deadline.h"
#include "platform/tasks/mutex.h"

class CertVerify {
public:
    // Ends the connection. It runs in the certificate manager's task, without a lock, and at most once.
    using Callback = std::function<void(const X509* certificate)>;

    static CertVerify& GetInstance();

    // Any task may call these two. False: the name is taken, all places are, or a part is missing.
    bool Register(const std::string& name, X509* certificate, X509* issuer, Callback callback);
    bool Unregister(const std::string& name);

    // Those that have expired or were revoked are called back and forgotten; so are those of which no responder can
    // tell, but only after an hour: it may just be starting. Answers when to look again.
    Deadline Verify();

private:
    struct Registration {
        Certificate certificate;
        Certificate issuer;
        Callback callback;
    };
    using Registrations = std::map<std::string, std::shared_ptr<const Registration>>;

    Registrations all() const;
    bool withdraw(const Registrations::value_type& entry);  // false: that very one is gone already

    mutable Mutex m_mutex;
    Registrations m_registrations;
    Deadline m_patience = Deadline::never();  // of Verify with the responders
};

// Warns on the screen and in the log if one of the phone's certificates is about to expire, or has expired. The task
// "tCertExpireAlert" checks the certificates once a day, and repeats a warning once a week. Each warning, also in the
// log, waits until the user has closed the previous one.
#pragma once

#include <cstdint>
#include <vector>

#include "manager/digcert/certificate.h"
#include "platform/tasks/mutex.h"

class CertExpireAlert {
public:
    struct Watched {
        enum Role {
            product,  // the manufacturer's, from the board's image
            trusted,  // of a CA or an OCSP responder
            device,   // the phone's own
        };
        Certificate certificate;
        Role role;
        // The number of daily checks that have found it about to expire. The first gives a warning, and then every
        // seventh.
        int daysExpiring = 0;
    };

    static CertExpireAlert& GetInstance();

    void Init();            // calls watchStore() and starts the task
    void watchStore();      // replaces the watched certificates with those that the phone has now
    void updateCertTime();  // call when the phone's own certificate has been replaced

    // Returns the certificates that need a warning today. Call once a day. `now` is in seconds since 1970.
    std::vector<Watched> expireAlert(int64_t now);

private:
    Mutex m_mutex;
    std::vector<Watched> m_watched;
};

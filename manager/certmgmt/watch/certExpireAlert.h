// Warns the user and the log when one of the phone's certificates is about to expire, or has expired. The task
// "tCertExpireAlert" looks once a day, and warns of each such certificate once a week. The next warning waits, also in
// the log, until the user has closed the warning before.
#pragma once

#include <cstdint>
#include <vector>

#include "manager/digcert/certificate.h"
#include "platform/tasks/mutex.h"

class CertExpireAlert {
public:
    struct Watched {
        enum Role {
            product,  // the maker has put it into the phone
            trusted,  // an authority or an OCSP responder
            device,   // the phone's own
        };
        Certificate certificate;
        Role role;
        // On how many days it was found to expire soon. The first and every seventh after it bring a warning.
        int daysExpiring = 0;
    };

    static CertExpireAlert& GetInstance();

    void Init();            // calls watchStore and starts the task
    void watchStore();      // from now on watches the certificates that the phone has at this moment
    void updateCertTime();  // watches the phone's own present certificate in place of its former one

    // Call it once a day: answers the certificates to warn of today. `now` is in seconds since 1970.
    std::vector<Watched> expireAlert(int64_t now);

private:
    Mutex m_mutex;
    std::vector<Watched> m_watched;
};

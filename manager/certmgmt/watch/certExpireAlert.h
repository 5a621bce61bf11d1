// The warning that a certificate of the phone is about to expire: looked for once a day, shown once a week for each.
#pragma once

#include <cstdint>
#include <vector>

#include "manager/digcert/certificate.h"
#include "platform/tasks/mutex.h"

class CertExpireAlert {
public:
    struct Watched {
        enum Role { product, trusted, device };
        Certificate certificate;
        Role role;
        int daysWarned = 0;
    };

    static CertExpireAlert& GetInstance();

    void Init();            // watches what the store holds now, in the task "tCertExpireAlert"
    void watchStore();      // the first half of that
    void updateCertTime();  // the phone has a new certificate of its own

    // One day's look: those to warn of today.
    std::vector<Watched> expireAlert(int64_t now);

private:
    Mutex m_mutex;
    std::vector<Watched> m_watched;
};

// A counting semaphore, empty at first.
#pragma once

#include <semaphore>

class CSemaphore {
public:
    static constexpr int SUCCESS = 3;

    int take() {
        m_semaphore.acquire();
        return SUCCESS;
    }
    int give() {
        m_semaphore.release();
        return SUCCESS;
    }

private:
    std::counting_semaphore<> m_semaphore{0};
};

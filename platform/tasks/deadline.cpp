#include "platform/tasks/deadline.h"

#include <algorithm>
#include <climits>

using namespace std::chrono;

Deadline::Clock::duration Deadline::remaining() const {
    return std::max(*m_end - Clock::now(), Clock::duration::zero());
}

timespec Deadline::monotonicTime() const {
    const auto sinceBoot = duration_cast<nanoseconds>(m_end->time_since_epoch());
    const auto wholeSeconds = duration_cast<seconds>(sinceBoot);
    return {static_cast<time_t>(wholeSeconds.count()), static_cast<long>((sinceBoot - wholeSeconds).count())};
}

int Deadline::pollMilliseconds() const {
    if (isNever())
        return -1;
    return static_cast<int>(std::min<int64_t>(ceil<milliseconds>(remaining()).count(), INT_MAX));
}

Deadline earlier(const Deadline& a, const Deadline& b) {
    if (a.isNever() || b.isNever())
        return a.isNever() ? b : a;
    return *a.m_end <= *b.m_end ? a : b;
}

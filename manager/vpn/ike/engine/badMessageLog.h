// The log for invalid messages, which anyone on the network can send. Rate-limited, so that they cannot flood the log.
#pragma once

#include "core/log/rateLimitedLog.h"
#include "platform/lifetime/neverDestroyed.h"

inline RateLimitedLog& badMessageLog() {
    static NeverDestroyed<RateLimitedLog> log;
    return *log;
}

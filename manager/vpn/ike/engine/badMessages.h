// The log for messages that anybody on the network can send to the phone. It writes only a few lines a minute, so that
// nobody can fill the phone's log.
#pragma once

#include "core/log/rateLimitedLog.h"
#include "platform/lifetime/neverDestroyed.h"

inline RateLimitedLog& badMessages() {
    static NeverDestroyed<RateLimitedLog> log;
    return *log;
}

// The log for messages that anybody on the network can send to the phone. It writes only a few lines a minute, so that
// nobody can fill the phone's log.
#pragma once

#include "core/log/sparseLog.h"

inline SparseLog& badMessages() {
    static SparseLog& log = *new SparseLog;
    return log;
}

// For what a stranger can provoke with messages of his own: it may not fill the log.
#pragma once

#include "core/log/sparseLog.h"

inline SparseLog& badMessages() {
    static SparseLog& log = *new SparseLog;
    return log;
}

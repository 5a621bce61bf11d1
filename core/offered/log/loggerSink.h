// Sends errors from CLogger (logger.h) to the event log (core/log/eventLog.h).
#pragma once

// Adds a sink for warnings and everything more severe. Call it once, before other tasks log.
void logErrorsOfLogger();

// Sends warnings and errors from CLogger (logger.h) to the event log (core/log/eventLog.h).
#pragma once

// Adds a sink for the primary threshold, and sets that threshold to WRN. Call it once, before other tasks log.
void logErrorsOfLogger();

// Forwards warnings and errors from CLogger (logger.h) to the event log (core/log/eventLog.h).
#pragma once

// Call this once, before other tasks log. Sets the primary threshold of CLogger to WRN.
void logErrorsOfLogger();

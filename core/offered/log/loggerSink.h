// Sends warnings and errors from CLogger (logger.h) to the event log (core/log/eventLog.h).
#pragma once

// Adds a sink, and sets the logger's primary threshold to WRN. Call it once, before other tasks log.
void logErrorsOfLogger();

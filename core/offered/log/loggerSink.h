// Sends warnings and errors from CLogger (logger.h) to the event log (core/log/eventLog.h).
#pragma once

// Call it once, before other tasks log. It sets the primary threshold of CLogger to WRN.
void logErrorsOfLogger();

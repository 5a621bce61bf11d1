// Lets what CLogger hears of files and threads reach the event log.
#pragma once

// Its warnings and all that is worse. Once, before other tasks report.
void logErrorsOfLogger();

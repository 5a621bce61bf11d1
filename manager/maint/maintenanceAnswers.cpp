/*
 * Registers the function LogServer::threshold itself, not a level computed at the start.
 */
#include "manager/maint/maintenanceAnswers.h"

#include "core/log/maintenanceReport.h"
#include "manager/maint/logServer.h"

void answerMaintenanceQuestions() {
    logServerLevel.answerWith(LogServer::threshold);
}

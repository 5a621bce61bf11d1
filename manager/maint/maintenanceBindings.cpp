/*
 * Binds the function LogServer::threshold itself, not a level read at startup.
 */
#include "manager/maint/maintenanceBindings.h"

#include "core/log/maintenanceReport.h"
#include "manager/maint/logServer.h"

void bindMaintenanceDelegates() {
    logServerLevel.bind(LogServer::threshold);
}

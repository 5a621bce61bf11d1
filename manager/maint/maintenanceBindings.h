// Binds logServerLevel, the delegate through which lower folders read the log level of the log server.
#pragma once

void bindMaintenanceDelegates();  // call once at startup

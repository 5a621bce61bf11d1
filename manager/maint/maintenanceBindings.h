// Binds logServerLevel, the delegate that tells lower folders which reports the log server gets.
#pragma once

void bindMaintenanceDelegates();  // call once at startup

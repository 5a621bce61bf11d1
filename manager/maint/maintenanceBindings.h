// Tells lower folders which error reports the log server wants: binds their delegate logServerLevel.
#pragma once

void bindMaintenanceDelegates();  // call it once, at the start

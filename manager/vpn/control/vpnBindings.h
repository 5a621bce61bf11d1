// Binds the delegates through which lower folders use the VPN (platform/delegates/delegate.h).
#pragma once

void bindVpnDelegates();  // call once, during startup

// Binds the delegates by which lower folders use the VPN (platform/delegates/delegate.h).
#pragma once

void bindVpnDelegates();  // call it once, at the start

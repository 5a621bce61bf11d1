// Binds the delegates by which lower folders use the call server, the calls and the login screens
// (platform/delegates/delegate.h).
#pragma once

void bindRegistrationDelegates();

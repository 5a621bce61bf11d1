// Binds the delegates (platform/delegates/delegate.h) through which lower layers access the call server, the calls and
// the login screens.
#pragma once

void bindRegistrationDelegates();

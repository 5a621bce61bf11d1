// Binds the delegates through which lower folders call the phone application (platform/delegates/delegate.h). Called
// once at startup.
#pragma once

void bindPhoneDelegates();

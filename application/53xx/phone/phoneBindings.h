// Binds the delegates by which lower folders use the phone application (platform/delegates/delegate.h). Called once, at
// the start.
#pragma once

void bindPhoneDelegates();

// Lower folders declare delegates for functions of higher folders (platform/delegates/delegate.h). This binds all of
// them.
#pragma once

void bindDelegates();  // call it once, before any task starts

// Binds all delegates, which lower layers declare for functions of higher ones (platform/delegates/delegate.h).
#pragma once

void bindDelegates();  // call once, before any task starts

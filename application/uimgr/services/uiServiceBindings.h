// Binds soundPushTones (manager/graphics/screen/topLineTask.h), which plays the tones that announce a push.
#pragma once

void bindUiServiceDelegates();  // call once, at startup

// Makes soundPushTones (manager/graphics/screen/topLineTask.h) sound the tones that announce a push.
#pragma once

void bindUiServiceDelegates();  // call it once, at the start

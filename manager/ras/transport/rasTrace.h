// Names the messages of registration for whoever listens to them. Of their contents it shows nothing that is secret.
#pragma once

#include "platform/h323/messages/h225.h"

enum class Speaker { PHONE, SERVER };
void trace(Speaker speaker, const h225::RasMessage& message);

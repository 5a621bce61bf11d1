// To "tPhone", about the panel that a ringing call lays over another application.
#pragma once

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

inline constexpr MessageKind<> QUICK_PANEL_IGNORED{mtQUICKPANEL, stIGNOREALERTING};

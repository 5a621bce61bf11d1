// Obeys the commands that ./bench sends to a running phone, and answers its questions.
#pragma once

#include "platform/desk/deskDoor.h"

DeskAnswer serveBench(const DeskRequest& request);

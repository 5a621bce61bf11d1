// What ./bench asks of a running phone.
#pragma once

#include "platform/desk/deskDoor.h"

DeskAnswer serveBench(const DeskRequest& request);

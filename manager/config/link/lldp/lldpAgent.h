// The task "tLldp": tells the switch about the phone, and the phone what the switch says.
#pragma once

int tLldp();

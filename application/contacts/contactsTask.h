// The task "tAddrBk".
#pragma once

int tAddrBk();

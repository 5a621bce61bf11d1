// Shows a notice, and a moment later has "tOptionLogOff" log the user out, which ends their calls. The user must have
// confirmed that. The user of a USB drive stays logged in until they pull the drive. Any task may call.
#pragma once

void beginLogOut();

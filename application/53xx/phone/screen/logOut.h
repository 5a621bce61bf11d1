// Call it when the user has confirmed the log-out. It shows a notice, and a moment later "tOptionLogOff" logs them out,
// which ends their calls. Any task may call.
#pragma once

void beginLogOut();

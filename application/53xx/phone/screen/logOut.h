// Shows a notice, and shortly afterwards has "tOptionLogOff" log the user out, which ends their calls. Call after the
// user has confirmed it. A user who is logged in by a USB drive stays logged in until they remove the drive.
// Thread-safe.
#pragma once

void beginLogOut();

// The task "tConfig", which saves the settings and restarts the phone for other tasks, one request at a time.
#pragma once

int tConfig();

// The task "tPTunnel": starts registration, logs users in and off, and sends the phone's stimuli to the call server.
#pragma once

int tPTunnel();

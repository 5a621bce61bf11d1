// Without a backup server the phone itself keeps an agent's greetings over a restart, until another agent logs in.
#pragma once

void keepGreetings();
void recallGreetings();  // of the agent who has logged in; removes what there is of others

// Which options the user has changed is forgotten at a restart. As long as his file lacks them it must not be, or the
// file would take them back.
#pragma once

void keepChangedOptions();    // when a backup has failed
void recallChangedOptions();  // at the start, if none has come after that

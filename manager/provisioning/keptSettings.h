// What a settings file has set is kept beyond a restart, in a second setting for each.
#pragma once

void setValueSavingInNVM();  // once the phone has registered with them
void useKeptSettings();      // as far as this start has set nothing else

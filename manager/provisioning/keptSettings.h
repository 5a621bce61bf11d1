// What a settings file has set is kept beyond a restart, in a second setting for each.
#pragma once

int setValueSavingInNVM();  // once the phone has registered with them. 0.

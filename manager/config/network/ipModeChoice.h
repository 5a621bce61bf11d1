// Chooses the versions of IP that the phone speaks, by its settings.
#pragma once

void decideTheModeOfOperation();  // into stackConfiguredTo

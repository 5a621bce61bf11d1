// The test of the board's lights. While it lasts they are dark but for the group that is lit, whatever the phone wants
// of them.
#pragma once

enum LightGroup { LIGHTS_FIRST = 0, LIGHTS_SECOND = 1 };  // those below 24, and the others

void LedTestModeEnter();
void LedTestModeGroup(int group, bool on);
void LedTestModeExit();

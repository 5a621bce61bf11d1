// Tests the board's lights. During the test only the lights of one group are on, and the phone's own patterns do not
// show.
#pragma once

enum LightGroup { LIGHTS_FIRST = 0, LIGHTS_SECOND = 1 };  // the lights 0 to 23; the others

void LedTestModeEnter();
void LedTestModeGroup(int group, bool on);
void LedTestModeExit();

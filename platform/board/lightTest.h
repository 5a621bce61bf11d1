// Tests the board's lights in two groups. During the test, the lights do not show the patterns of LedMgrPattern
// (board.h).
#pragma once

enum LightGroup {
    LIGHTS_FIRST = 0,   // lights 0 to 23
    LIGHTS_SECOND = 1,  // all others
};

void LedTestModeEnter();                    // starts the test with all lights off
void LedTestModeGroup(int group, bool on);  // switches a LightGroup on or off
void LedTestModeExit();                     // ends the test, and shows the patterns again

// Tests the board's lights, which are switched in two groups. During the test the phone's own patterns do not show.
#pragma once

enum LightGroup {
    LIGHTS_FIRST = 0,   // the lights 0 to 23
    LIGHTS_SECOND = 1,  // the lights from 24 on
};

void LedTestModeEnter();                    // begins the test; all lights are off
void LedTestModeGroup(int group, bool on);  // during the test: switches a LightGroup on or off
void LedTestModeExit();                     // ends the test; the phone's patterns show again

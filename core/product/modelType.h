// Which phone this is. Set once at board start-up, before the settings are first used, and read everywhere.
#pragma once

enum ModelTypeNumber : int {
    MODELTYPE53XX = 0,
    MODELTYPE5308 = 1,
    MODELTYPE5308G = 2,
    MODELTYPE5311 = 3,
    MODELTYPE5321 = 4,
    MODELTYPE5341 = 5,
    MAX_MODELTYPE = 6,
    MODELTYPE_NOTSET = 7  // no display
};

inline int eModelType = 0xDEAD;  // until initPhoneModelType has run

// Set with it.
inline bool usbHostPortFlag = false;
inline bool boardVariantFlag = false;  // the later 5311 boards: no contrast control, 16 steps of volume
constexpr bool kestrelPlatformFlag =
    true;  // the family of all these boards, which decides how software images are named

// The model for indexing a table: one of the rows above, also before the type is known.
inline int modelTypeRow() {
    return eModelType >= 0 && eModelType < MAX_MODELTYPE ? eModelType : MODELTYPE_NOTSET;
}

// Whether button modules can be plugged in.
inline bool takesModules() {
    return eModelType == MODELTYPE5308 || eModelType == MODELTYPE5311 || eModelType == MODELTYPE5341;
}

// Asks the board. A model that it does not know leaves the type unset.
void initPhoneModelType();

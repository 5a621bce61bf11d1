// The phone's model. initPhoneModelType() sets these values once, at startup; all other code only reads them.
#pragma once

enum ModelTypeNumber : int {
    MODELTYPE53XX = 0,  // no model has this number
    MODELTYPE5308 = 1,
    MODELTYPE5308G = 2,  // no board reports this model
    MODELTYPE5311 = 3,
    MODELTYPE5321 = 4,
    MODELTYPE5341 = 5,
    MAX_MODELTYPE = 6,  // not a model: all models except the conference model have lower numbers
    // The conference model. It has no display, and no board reports it. Unknown models use its row in tables.
    MODELTYPE_NOTSET = 7,
};

inline int eModelType = 0xDEAD;       // a ModelTypeNumber; 0xDEAD before initPhoneModelType() and for unknown boards
inline bool usbHostPortFlag = false;  // the phone has a USB port
// The phone has one of the later boards of the 5311: HARDWARE_5311_GREY or HARDWARE_5311_LATER.
inline bool boardVariantFlag = false;
constexpr bool kestrelPlatformFlag = true;  // the names of software images follow the rules for "Kestrel" boards

// Returns eModelType as the index of a table row, or MODELTYPE_NOTSET for an unknown model.
inline int modelTypeRow() {
    return eModelType >= 0 && eModelType < MAX_MODELTYPE ? eModelType : MODELTYPE_NOTSET;
}

// Returns whether button modules can be connected to this model.
inline bool supportsModules() {
    return eModelType == MODELTYPE5308 || eModelType == MODELTYPE5311 || eModelType == MODELTYPE5341;
}

// Reads the model from the board. If it is unknown, eModelType keeps its value.
void initPhoneModelType();

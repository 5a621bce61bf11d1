#include "core/modelType.h"

#include "platform/board.h"

void initPhoneModelType() {
    switch (ModelType()) {
        case HARDWARE_5308:
            eModelType = MODELTYPE5308;
            break;
        case HARDWARE_5311:
        case HARDWARE_5311_GREY:
        case HARDWARE_5311_LATER:
            eModelType = MODELTYPE5311;
            break;
        case HARDWARE_5321:
            eModelType = MODELTYPE5321;
            break;
        case HARDWARE_5341:
            eModelType = MODELTYPE5341;
            break;
    }
}

#include "core/product/modelType.h"

#include "platform/board/board.h"

void initPhoneModelType() {
    const int board = ModelType();
    switch (board) {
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
    usbHostPortFlag = eModelType == MODELTYPE5311 || eModelType == MODELTYPE5341;
    boardVariantFlag = board == HARDWARE_5311_GREY || board == HARDWARE_5311_LATER;
}

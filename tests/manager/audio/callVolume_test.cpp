/*
 * Checks on four models that the volume bar has one level more than the greatest volume, because
 * volume zero needs a level too.
 */
#include <gtest/gtest.h>

#include "core/product/modelType.h"
#include "manager/audio/audio/audioQueries.h"
#include "manager/graphics/display/displayLayout.h"

TEST(CallVolume, FillsTheBarOfEachDisplayAtItsLoudest) {
    const int modelBefore = eModelType;
    for (const int model : {MODELTYPE5308, MODELTYPE5311, MODELTYPE5321, MODELTYPE5341}) {
        eModelType = model;
        EXPECT_EQ(ordinaryLayout().volumeLevels, audioVolumeMaximum() + 1) << model;
    }
    eModelType = modelBefore;
}

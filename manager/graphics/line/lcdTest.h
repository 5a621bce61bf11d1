// Covers the whole display, so that the user finds broken pixels: with white if DisplayLayout::isLarge(), else with
// black.
#pragma once

#include "manager/graphics/widget/widget.h"

class CLcdTest : public CWidget {
public:
    explicit CLcdTest(const DisplayLayout& layout);

protected:
    void draw() override;
};

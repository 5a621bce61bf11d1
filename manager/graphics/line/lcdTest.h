// Fills the display with one colour, to find defective pixels: white if DisplayLayout::isLarge(), otherwise black.
#pragma once

#include "manager/graphics/widget/widget.h"

class CLcdTest : public CWidget {
public:
    explicit CLcdTest(const DisplayLayout& layout);

protected:
    void draw() override;
};

// The display test pattern: the whole display in one colour.
#pragma once

#include "manager/graphics/widget/widget.h"

class CLcdTest : public CWidget {
public:
    explicit CLcdTest(const DisplayLayout& layout);

protected:
    void draw() override;
};

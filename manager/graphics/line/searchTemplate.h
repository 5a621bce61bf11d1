// The line on which the contacts are searched: the form row of a name, with a label of its own.
#pragma once

#include "manager/graphics/display/displayLayout.h"
#include "manager/graphics/line/lineTemplate.h"

constexpr int SEARCH_LABEL_FIELD = 1;
constexpr int SEARCH_TEXT_FIELD = 4;

constexpr int searchTemplate(const DisplayLayout& layout) {
    return layout.kind == DisplayLayout::medium ? LINE_EDIT_NAME_MEDIUM : LINE_EDIT_NAME;
}

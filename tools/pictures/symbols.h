// Outlines of symbols on a grid of 24 x 24 units.
#pragma once

#include <QPainterPath>
#include <string>

constexpr double SYMBOL_GRID = 24;

// A symbol of the icon font by its name ("phone-paused"); "'ABC'" for letters; "arrows-" and letters of l, r, u, d for
// triangles that point there. "name+other" puts a small second symbol on the first one's lower right corner. Throws
// std::runtime_error for a name that the font lacks.
QPainterPath symbol(const std::string& name);

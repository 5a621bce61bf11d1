// The background pictures of the panels on the 320 x 240 display: PLAIN for most of them, WHITE for those with the
// logo, and ABOUT for the screen "About". Other displays have a white background.
#pragma once

constexpr const char* PLAIN_BACKGROUND_PICTURE = "res://5311/common/background/bkg_6line_text.jpg";
constexpr const char* WHITE_BACKGROUND_PICTURE = "res://5311/common/background/bkg_5311White.jpg";
constexpr const char* ABOUT_BACKGROUND_PICTURE = "res://5311/common/background/bkg_about_rebrand.png";

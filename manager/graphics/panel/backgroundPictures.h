// The pictures behind the panels of the 320 x 240 display: PLAIN behind most of them, WHITE behind those with the logo,
// and ABOUT behind the screen "About". Other displays have a white ground.
#pragma once

constexpr const char* PLAIN_BACKGROUND_PICTURE = "res://5311/common/background/bkg_6line_text.jpg";
constexpr const char* WHITE_BACKGROUND_PICTURE = "res://5311/common/background/bkg_5311White.jpg";
constexpr const char* ABOUT_BACKGROUND_PICTURE = "res://5311/common/background/bkg_about_rebrand.png";

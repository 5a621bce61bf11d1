// Turns the lines that the small-office server describes into those of the display.
#pragma once

#include "application/53xx/phone/remoteApp/remoteAppData.h"
#include "manager/graphics/line/statusLineRecord.h"

StatusLineRecord captionOf(const RemoteAppData::Line& line);  // the top line, the title and the sub-title
StatusLineRecord listLineOf(const RemoteAppData::Line& line, int pixels);

// A line with a timer has its time in the last field, as 0:00:00. One second later; it stops at the last that fits.
void countSecond(RemoteAppData::Line& line);

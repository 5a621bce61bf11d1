// Converts the lines that the small-office server describes into lines of the display.
#pragma once

#include "application/53xx/phone/remoteApp/remoteAppData.h"
#include "manager/graphics/line/statusLineRecord.h"

StatusLineRecord captionOf(const RemoteAppData::Line& line);  // for the top line, the title and the sub-title
StatusLineRecord listLineOf(const RemoteAppData::Line& line, int pixels);  // `pixels`: the width of the row

// If the line has a timer, adds a second to the time in its last field, such as 0:01:59, up to 9:59:59.
void countSecond(RemoteAppData::Line& line);

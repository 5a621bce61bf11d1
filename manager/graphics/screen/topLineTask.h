// The task "tTopLine": turns the messages of other tasks into what the top line shows.
#pragma once

int topLineTask();  // its body

// How the phone goes off hook when nobody lifts the handset: by the headset or the speaker. For any task.
#pragma once

// As the user has set it (OPTAUDIOPATH), but an agent works with a headset, unless the administrator gives the path.
bool prefersHeadset();

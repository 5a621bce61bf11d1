#include "platform/h323/messages/h235Mapping.h"

PDU(h235::ClearToken);
PDU(h235::H235Key);
PDU(h235::KeySyncMaterial);

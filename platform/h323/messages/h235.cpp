#include "platform/h323/messages/h235Mapping.h"

MAP_PDU(h235::ClearToken);
MAP_PDU(h235::H235Key);
MAP_PDU(h235::KeySyncMaterial);

// Maps the structures of messages/h235.h to the ASN.1 types of schema/h235.h (asn1/mapping.h).
#pragma once

#include "platform/h323/asn1/mapping.h"
#include "platform/h323/messages/h235.h"
#include "platform/h323/schema/h235.h"

namespace asn1 {

// Both type arguments read alike, but the first is the structure and the second the schema's type.
// The members are named one by one, so a new member of the structure is not mapped until it is
// listed here.
MAP_SEQUENCE(h235::NonStandardParameter, h235::NonStandardParameter, nonStandardIdentifier, data);
// A choice lists no members here, because its types and their numbers are in the class itself.
MAP_TYPE(h235::AuthenticationMechanism, h235::AuthenticationMechanism);
MAP_SEQUENCE(h235::DHset, h235::DHset, halfkey, modSize, generator);
MAP_SEQUENCE(h235::Params, h235::Params, ranInt, iv8, iv16, iv, clearSalt);
MAP_TYPE(h235::Element, h235::Element);
MAP_SEQUENCE(h235::ProfileElement, h235::ProfileElement, elementID, paramS, element);
MAP_SEQUENCE(h235::TypedCertificate, h235::TypedCertificate, type, certificate);
// The schema spells this type ENCRYPTED, so here the two names differ.
MAP_SEQUENCE(h235::Encrypted, h235::ENCRYPTED, algorithmOID, paramS, encryptedData);
MAP_SEQUENCE(h235::V3KeySyncMaterial, h235::V3KeySyncMaterial, generalID, algorithmOID, paramS, encryptedSessionKey,
             encryptedSaltingKey, clearSaltingKey, paramSsalt, keyDerivationOID, genericKeyMaterial);
MAP_TYPE(h235::H235Key, h235::H235Key);
MAP_SEQUENCE(h235::KeySyncMaterial, h235::KeySyncMaterial, generalID, keyMaterial);
MAP_SEQUENCE(h235::ClearToken, h235::ClearToken, tokenOID, timeStamp, password, dhkey, challenge, random, certificate,
             generalID, nonStandard, sendersID, profileInfo);

}  // namespace asn1

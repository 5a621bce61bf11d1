// Tokens and keys of H.235. Some components that the phone neither sends nor reads are omitted. `alternatives` lists
// the numbers of a choice's types in the standard, from 1.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "platform/h323/asn1/values.h"

namespace h235 {

using asn1::BitString;
using asn1::ObjectIdentifier;
using asn1::OctetString;

struct NonStandardParameter {
    ObjectIdentifier nonStandardIdentifier;
    OctetString data;
    // Compares both members, and any member added later, because the comparison is defaulted.
    bool operator==(const NonStandardParameter&) const = default;
};

struct AuthenticationMechanism : asn1::Choice<NonStandardParameter, ObjectIdentifier> {
    using Choice::Choice;
    // The numbers follow the order of the template arguments: a NonStandardParameter is
    // alternative 7 and an ObjectIdentifier is 9. A type added to the list needs its number at the
    // same position.
    static constexpr Alternatives alternatives = {7, 9};  // nonStandard, keyExch
    // Alternatives 1 to 6 have no C++ type in the list above, so each is named by its number
    // alone.
    static constexpr asn1::Alternative dhExch{1}, pwdSymEnc{2}, pwdHash{3}, certSign{4}, ipsec{5}, tls{6};
};

struct DHset {
    BitString halfkey;
    BitString modSize;
    BitString generator;
};

struct Params {
    std::optional<std::int64_t> ranInt;
    std::optional<std::array<std::uint8_t, 8>> iv8;
    std::optional<std::array<std::uint8_t, 16>> iv16;
    std::optional<OctetString> iv;
    std::optional<OctetString> clearSalt;
};

struct Element : asn1::Choice<OctetString, std::int64_t, BitString, std::u16string, bool> {
    using Choice::Choice;
    // The five types all differ, so the type of the value settles the number: a std::int64_t is 2,
    // a bool is 5.
    static constexpr Alternatives alternatives = {1, 2, 3, 4, 5};
};

struct ProfileElement {
    std::uint8_t elementID = 0;
    std::optional<Params> paramS;
    std::optional<Element> element;
};

struct TypedCertificate {
    ObjectIdentifier type;
    OctetString certificate;
};

struct Encrypted {
    ObjectIdentifier algorithmOID;
    // Mandatory, but it can be left empty, since all members of Params are optional.
    Params paramS;
    OctetString encryptedData;
};

struct V3KeySyncMaterial {
    std::optional<std::u16string> generalID;
    std::optional<ObjectIdentifier> algorithmOID;
    Params paramS;
    std::optional<OctetString> encryptedSessionKey;
    std::optional<OctetString> encryptedSaltingKey;
    std::optional<OctetString> clearSaltingKey;
    std::optional<Params> paramSsalt;
    std::optional<ObjectIdentifier> keyDerivationOID;
    std::optional<OctetString> genericKeyMaterial;
};

struct H235Key : asn1::Choice<BitString, Encrypted, V3KeySyncMaterial> {
    using Choice::Choice;
    // V3KeySyncMaterial stands third in the list but has number 4, because 3 is skipped. Numbering
    // by position would select another alternative.
    static constexpr Alternatives alternatives = {1, 2, 4};  // secureChannel, sharedSecret, secureSharedSecret
};

struct KeySyncMaterial {
    std::u16string generalID;
    BitString keyMaterial;
};

struct ClearToken {
    // The only mandatory member. The ten others can each be absent, which is distinct from being
    // zero or empty.
    ObjectIdentifier tokenOID;
    std::optional<std::uint32_t> timeStamp;
    std::optional<std::u16string> password;
    std::optional<DHset> dhkey;
    std::optional<OctetString> challenge;
    std::optional<std::int64_t> random;
    std::optional<TypedCertificate> certificate;
    std::optional<std::u16string> generalID;
    std::optional<NonStandardParameter> nonStandard;
    std::optional<std::u16string> sendersID;
    std::optional<std::vector<ProfileElement>> profileInfo;
};

}  // namespace h235

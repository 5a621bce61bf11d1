// Tests every message with none and with all of its optional components, and with extensions of a later version.
#include <gtest/gtest.h>

#include <fstream>
#include <map>
#include <sstream>

#include "platform/h323/asn1/pdu.h"
#include "platform/h323/messages/h225.h"
#include "platform/h323/messages/h245.h"
#include "platform/h323/messages/nsd.h"
#include "platform/h323/messages/srtp.h"
#include "tests/platform/h323/serverMessages.h"

namespace {

using Octets = std::vector<std::uint8_t>;

// Decodes a message and encodes it again. `expected` differs from `received` where the phone drops
// something, such as components that it does not know. `received` must not be empty, because its
// last octet is cut off at the end.
template <class Message>
void expectKept(const Octets& received, const Octets& expected) {
    Message message;
    ASSERT_EQ(asn1_decode_pdu(received, message), stackSuccess);
    Octets kept;
    EXPECT_EQ(asn1_encode_pdu(message, kept), stackSuccess);
    EXPECT_EQ(kept, expected);
    // Comes last because it decodes into the same message again. If the decoder ignored the end of
    // the input, it would not miss the octet.
    EXPECT_EQ(asn1_decode_pdu(std::span(received).first(received.size() - 1), message), stackMalformed)
        << "the decoder did not come to its last octet";
}

TEST(EveryMessage, OfAnotherEncoderIsReadWithAllThatThePhoneKeeps) {
    const std::map<std::string, void (*)(const Octets&, const Octets&)> types = {
        {"RasMessage", expectKept<h225::RasMessage>},
        {"H323_UserInformation", expectKept<h225::H323_UserInformation>},
        {"OpenLogicalChannel", expectKept<h245::OpenLogicalChannel>},
        {"ClearToken", expectKept<h235::ClearToken>},
        {"H235Key", expectKept<h235::H235Key>},
        {"KeySyncMaterial", expectKept<h235::KeySyncMaterial>},
        {"SrtpCryptoCapability", expectKept<srtp::SrtpCryptoCapability>},
        {"SrtpKeys", expectKept<srtp::SrtpKeys>},
        {"NonStandardDataMessage", expectKept<nsd::NonStandardDataMessage>},
    };
    std::ifstream rows(TEST_DATA "/everyMessage.txt");
    // Without the file the loop would have no rows, and the test would pass without testing
    // anything.
    ASSERT_TRUE(rows);
    for (std::string row; std::getline(rows, row);) {
        if (row.starts_with('#'))
            continue;
        // Four words make a row: the type, a name for failure reports, the received octets and the
        // octets kept. A kept value of "=" stands for the received octets unchanged. A type that
        // is not in the map makes at() throw, which fails the test.
        std::string type, name, received, kept;
        ASSERT_TRUE(std::istringstream(row) >> type >> name >> received >> kept) << row;
        SCOPED_TRACE(name);
        types.at(type)(serverMessages::octets(received), serverMessages::octets(kept == "=" ? received : kept));
    }
}

}  // namespace

// Tests the frames on the line, and how malformed ones are handled.
#include <gtest/gtest.h>

#include "manager/module/moduleDialogue.h"
#include "tests/manager/module/moduleTable.h"
#include "tests/support/fuzz.h"

namespace {

using Octets = std::vector<uint8_t>;

// Takes the place of the layer above and of the line. It lets every module register, collects the
// frames the phone sends, and keeps the last message received. The link is declared last, so the
// containers exist before it and outlive it.
struct Link : CModMgrL2::Callbacks {
    void sendToModules(Octets frame) override { sent.push_back(std::move(frame)); }
    bool mayRegister() override { return true; }
    void connected(int, ModuleKind) override {}
    void disconnected(int) override {}
    void received(int, OctetView message, CModMgrL2::Time) override { heard.assign(message.begin(), message.end()); }

    std::vector<Octets> sent;
    Octets heard;
    CModMgrL2 link{*this};
};

// Appends the checksum.
Octets summed(Octets octets) {
    octets.push_back(moduleChecksum(octets));
    return octets;
}

TEST(ModuleLink, AnswersARequestAndCutsMessagesToTheModulesMeasure) {
    const auto now = std::chrono::steady_clock::now();
    Link phone;
    // The maximum frame length is lower than that of any module.
    phone.link.handle(summed({0xA5, 0x80, 5, 0x80, 1, 31, 0}), now);
    EXPECT_TRUE(phone.sent.empty());
    // The same request with 32 instead of 31 is accepted. The answer returns the last two octets,
    // 0x11 and 0x22, which differ from those of the other fields and so show that they were
    // copied.
    phone.link.handle(summed({0xA5, 0x80, 7, 0x80, 1, 32, 1, 0x11, 0x22}), now);
    ASSERT_EQ(phone.sent, std::vector<Octets>{summed({0xA5, 0x83, 7, 0x80, 0x80, 0xFF, 0x7F, 0x11, 0x22})});

    phone.sent.clear();
    // A message may fill two frames of 32 octets. Each has three octets in front and one for the
    // part, which leaves 28 for the message, so 56 octets fit and 57 do not.
    EXPECT_FALSE(phone.link.sendFrame(0, Octets(57)));
    EXPECT_TRUE(phone.link.sendFrame(0, Octets(56)));
    ASSERT_EQ(phone.sent.size(), 2);
    EXPECT_EQ(Octets(phone.sent[0].begin(), phone.sent[0].begin() + 4), (Octets{0xA5, 3, 29, 0}));
    // The part octet counts from 0, and its top bit marks the last part. 0x81 is thus the second
    // and last, and a message in a single frame has 0x80.
    EXPECT_EQ(Octets(phone.sent[1].begin(), phone.sent[1].begin() + 4), (Octets{0xA5, 3, 29, 0x81}));

    phone.sent.clear();
    phone.link.handle(Octets{0xA5, 5, 2, 0x80, 9}, now);  // from an unknown module
    // Even a module that is not registered gets an answer, here two frames that are each complete
    // in themselves.
    EXPECT_EQ(phone.sent,
              (std::vector<Octets>{{0xA5, 5, 6, 0x80, 1, 1, 1, 0, 3}, {0xA5, 5, 6, 0x80, 0x81, 1, 1, 0, 0x83}}));
}

TEST(ModuleDialogue, TakesAMessageAgainAfterADamagedOne) {
    const auto now = std::chrono::steady_clock::now();
    ModuleDialogue dialogue;
    // The two messages differ in the top bit of the first octet, which alternates from message to
    // message. By it the dialogue tells a new press of the same key from a repetition.
    const Octets press = summed({2, 32, 1, 5}), next = summed({0x82, 32, 1, 5});
    // The final 0 is not the right checksum. The reply asks for the message again, and its second
    // octet is the complement of the first, as in the other short replies.
    EXPECT_EQ(dialogue.handle(Octets{2, 32, 1, 5, 0}, now).reply, (Octets{0x7D, 0x82}));
    EXPECT_TRUE(dialogue.handle(press, now).received);
    EXPECT_FALSE(dialogue.handle(press, now).received);  // retransmitted, since the acknowledgement was lost
    // A repetition is not passed on a second time but is still acknowledged, or the module would
    // go on repeating it.
    EXPECT_EQ(dialogue.handle(press, now).reply, (Octets{0x7C, 0x83}));
    EXPECT_TRUE(dialogue.handle(next, now).received);
}

TEST(ModuleDialogue, RepeatsWhatIsNotConfirmedAndAsksABusyModuleAgain) {
    auto now = std::chrono::steady_clock::now();
    ModuleDialogue dialogue;
    const Octets first = dialogue.send({2, 10, {3}}, now);
    // The size of the payload, here 1, is inserted before it, and the checksum follows.
    EXPECT_EQ(first, summed({2, 10, 1, 3}));
    // The message goes out once and is repeated after one, two and three seconds. When the fourth
    // second brings no answer either, it is given up as lost.
    for (int repetition = 0; repetition < 3; ++repetition)
        EXPECT_EQ(dialogue.checkTime(now += 1s).reply, first);
    EXPECT_EQ(dialogue.checkTime(now += 1s).outcome, ModuleDialogue::Result::lost);

    ModuleDialogue other;
    other.send({2, 10, {3}}, now);
    // A busy module refuses the message. The phone does not repeat it but asks after a second
    // whether the module is ready, and the answer 0xFC, 0x03 makes the dialogue free again.
    EXPECT_EQ(other.handle(Octets{0x7E, 0x81}, now).outcome, ModuleDialogue::Result::refused);
    EXPECT_EQ(other.checkTime(now += 1s).reply, (Octets{0xFF, 0x00}));
    other.handle(Octets{0xFC, 0x03}, now);
    EXPECT_TRUE(other.isFree());
    EXPECT_EQ(other.send({2, 10, {3}}, now)[0], 2);
}

TEST(ModuleMessage, TellsNameVersionAndNeedOfPower) {
    const auto answer = [](Octets payload) { return ModuleMessage{1, 3, std::move(payload)}; };
    // The low octet comes first: 0x3412 is 13330.
    EXPECT_EQ(readModuleVersion(answer({2, 2, 0x12, 0x34})), "13330");
    EXPECT_EQ(readModuleVersion(answer({2, 1, 7})), "7");
    Octets name{5, 50};
    name.resize(52, 'x');
    EXPECT_EQ(readModuleName(answer(name)), std::string(39, 'x'));
    EXPECT_EQ(readModuleName(answer({5, 50, 'x'})), "x");
    // Entries consist of a number and four digits. The need is in entry 1, so the 9999 of entry 0
    // must be passed over, and digits that are no number count as 0.
    EXPECT_EQ(readModulePower(answer({4, 0, 2, 0, '9', '9', '9', '9', 1, '0', '4', '5', '0'})), 450);
    EXPECT_EQ(readModulePower(answer({4, 0, 4, 1, '0', 'x', '5', '0'})), 0);
}

// After any input, a module that follows the protocol must still work.
TEST(Fuzz, Modules) {
    ModuleTable table;
    const auto text = [](const Octets& octets) { return std::string(octets.begin(), octets.end()); };
    const Octets press = summed({2, 32, 1, 5});
    Octets frame{0xA5, 3, static_cast<uint8_t>(press.size() + 1), 0x80};
    frame.insert(frame.end(), press.begin(), press.end());
    // The samples are a registration request, a short frame, a key press and an acknowledgement.
    // All inputs meet the same phone, so whatever one leaves behind is there for the next.
    fuzz({text(summed({0xA5, 0x80, 5, 0x80, 1, 132, 3})), text({0xA5, 0x43, 1, 0x80}), text(frame),
          text({0xA5, 3, 3, 0x80, 0x7C, 0x83})},
         20000, [&](std::string_view octets) {
             table.phone.handle(octetsOf(octets), table.now += 1ms);
             table.phone.update(table.now);
             table.run(0ms);
         });
}

}  // namespace

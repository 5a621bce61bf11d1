#include "manager/ras/uplink/ccmsUplink.h"

#include <gmock/gmock.h>

#include "core/messages/taskMessage.h"
#include "core/messages/taskNumbers.h"
#include "core/messages/to/tunnel.h"
#include "tests/manager/ras/hexOctets.h"

namespace {

std::string framesOf(const std::function<void()>& send) {
    const int queue = msgQCreate(10);
    setTaskMsgQId(TASK_PTUNNEL, queue);
    send();
    std::string frames;
    while (const auto message = TaskMessage::receive(queue, NO_WAIT))
        frames += (frames.empty() ? "" : " | ") + toHex(*message->get(FRAME_FOR_SERVER));
    setTaskMsgQId(TASK_PTUNNEL, 0);
    msgQDelete(queue);
    return frames;
}

TEST(CcmsUplink, SendsTheOctetsThatCallServersKnow) {
    const std::pair<std::function<void()>, std::string> CASES[] = {
        {[] { ccms_send_hook(true); }, "05 38 00 80 02"},
        {[] { ccms_send_hook(false, HookReport::answer); }, "05 38 00 81 01"},
        {[] { ccms_send_button(1, 6); }, "05 38 00 61 06"},
        {[] { ccms_send_dial_digit(0, true); }, "05 38 00 7F 0A"},
        {[] { ccms_send_dial_digit(11, false); }, "05 38 00 7F 8C"},
        {[] { ccms_send_dial_digit(12, true); }, ""},
        {[] { ccms_send_dial_string("123", false); }, "0B 38 37 07 00 00 03 31 32 33 00"},
        {[] { ccms_send_dial_string("1", true); }, "09 38 37 05 00 00 04 31 00"},
        {[] { ccms_send_program_status(ProgramStatus::segmentOfAnotherButton); }, "07 38 44 00 E1 33 07"},
        {[] { ccms_send_key_event(5, "abc"); }, "0A 38 47 00 E1 B1 05 61 62 63"},
        {[] { ccms_send_label_key(); }, "0A 38 44 00 83 20 60 00 00 00"},
        {[] { ccms_send_agent_id_inquiry(); }, "06 38 43 00 A0 13"},
        {[] { ccms_send_text_reply(30, ""); }, "09 38 37 05 00 20 05 86 00"},
        {[] { ccms_send_display_text(24, "ab"); }, "09 38 46 00 E1 B1 18 61 62"},
        {[] { ccms_send_display_text(1, "abc"); }, "0A 38 47 00 E1 B1 01 61 62 63 | 06 38 43 00 E1 B2"},
        {[] { ccms_send_display_text(1, "aaabbbbccccddddee"); },
         "0A 38 47 00 E1 B1 01 61 61 61 | 0A 38 47 00 E1 B2 62 62 62 62 | 0A 38 47 00 E1 B3 63 63 63 63 | "
         "0A 38 47 00 E1 B4 64 64 64 64 | 06 38 43 00 E1 B4"},
    };
    for (const auto& [send, frames] : CASES)
        EXPECT_EQ(framesOf(send), frames);
}

TEST(CcmsUplink, KeepsTheLengthOctetTrueForAnyText) {
    const std::vector<uint8_t> frame = fromHex(framesOf([] { ccms_send_dial_string(std::string(300, '1'), false); }));
    ASSERT_EQ(frame.size(), 255u);
    EXPECT_EQ(frame[0], 255);
    EXPECT_EQ(frame[3], 251);
}

}  // namespace

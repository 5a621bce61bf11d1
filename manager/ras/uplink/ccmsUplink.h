// The stimuli that the phone sends to its call server. Each call builds its frame, posts it to "tPTunnel" and returns
// at once; any task may call, under any lock. While no channel stands the frame is lost.
//
// Keys, digits and the hook go through "tPParse" instead (core/messages/to/parser.h), which keeps them while the
// channel is being opened again.
#pragma once

#include <cstdint>
#include <string_view>

#include "core/messages/keyPress.h"

void ccms_send_terminal_type();  // the model and its personal ring
void ccms_send_agent_id_inquiry();
void ccms_send_key_event(uint8_t value, std::string_view text);

// --- To a small-office server, which draws screens of its own ---
void ccms_send_remote_key(uint8_t key);  // by its number for it
void ccms_send_label_key();              // of a button module
enum class FormStatus : uint8_t { moreFollows = 1, cancelled = 4, complete = 5, timedOut = 6 };
void ccms_send_form_answer(uint8_t form, FormStatus status, std::string_view piece);  // of up to three octets

// The user's label of a button. The phone's own count from 1 to 24, those of the modules go on from there.
void ccms_send_display_text(int button, std::string_view label);  // in pieces, and 15 characters at most
void ccms_send_text_reply(int button, std::string_view label);    // in one, for a server that reads UTF-8

// --- For "tPParse" and the signalling link ---
enum class HookReport : uint8_t { change = 0, answer = 1 };
void ccms_send_hook(bool offHook, HookReport report = HookReport::change);
void ccms_send_button(int group, int button);
void ccms_send_dial_digit(int index, bool pressed);  // in "0123456789*#"
void ccms_send_dial_string(std::string_view digits, bool smart);
KeyPress lastKeyForServer();  // what the server says next may be its answer

// What has become of a request that programs the phone.
enum class ProgramStatus : uint8_t {
    done = 0,
    offHook = 1,
    wrongCheckOctet = 2,
    notEnabled = 5,
    segmentOfAnotherButton = 7,
    segmentOutOfOrder = 8,
};
void ccms_send_program_status(ProgramStatus status);

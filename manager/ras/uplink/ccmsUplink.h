// The stimuli that the phone sends to its call server. Each call builds a frame, posts it to "tPTunnel" and returns at
// once. Any task may call, under any lock. While there is no signalling channel, the frame is lost.
//
// Keys, digits and the hook go to "tPParse" instead (core/messages/to/parser.h), which can keep them until there is a
// channel.
#pragma once

#include <cstdint>
#include <string_view>

#include "core/messages/keyPress.h"

void ccms_send_terminal_type();     // the phone's model and its personal ring
void ccms_send_agent_id_inquiry();  // asks which call-centre agent is logged in

// Each of these sends a label that the user has chosen for a button; empty: the user has removed the label. The phone's
// own buttons count from 1 to 24, those of the modules go on from 25. 0 with an empty label: the user has removed all
// labels.
void ccms_send_display_text(int button, std::string_view label);  // in several frames; only the first 15 octets
void ccms_send_text_reply(int button, std::string_view label);    // in one frame, for a server that reads UTF-8

// --- To a small office's server, which draws screens of its own on the phone ---
void ccms_send_remote_key(uint8_t key);  // a key pressed at such a screen, by the server's number
void ccms_send_label_key();              // the key beside the labels of a button module
// Tells of a change at the phone. `value` is the server's number for what has changed, such as 255 for the language,
// and `text` says what it is now.
void ccms_send_key_event(uint8_t value, std::string_view text);
enum class FormStatus : uint8_t {
    moreFollows = 1,  // another piece of the answer follows
    cancelled = 4,    // by the user
    complete = 5,     // this piece is the last one
    resendForm = 6,   // the phone has not got all parts of the form in time: the server should send it again
};
// Sends one piece, three octets at most, of what the user has typed into a form. `form` is the server's number for it.
void ccms_send_form_answer(uint8_t form, FormStatus status, std::string_view piece);

// --- Only for "tPParse" and the signalling link ---
enum class HookReport : uint8_t { change = 0, answer = 1 };  // answer: the server has asked
void ccms_send_hook(bool offHook, HookReport report = HookReport::change);
void ccms_send_button(int group, int button);                     // named as in ButtonMsg
void ccms_send_dial_digit(int index, bool pressed);               // the place of the key in "0123456789*#"
void ccms_send_dial_string(std::string_view digits, bool smart);  // smart: may begin with "+", but has no blanks
// The last key press that made the phone send a frame, whatever its kind. The server's next frame may answer it.
KeyPress lastKeyForServer();

// What has become of the server's request to change an option or a label.
enum class ProgramStatus : uint8_t {
    done = 0,
    offHook = 1,  // the phone refuses changes while it is off hook
    wrongCheckOctet = 2,
    notEnabled = 5,  // the server must first send Command::enableProgramming
    segmentOfAnotherButton = 7,
    segmentOutOfOrder = 8,
};
void ccms_send_program_status(ProgramStatus status);

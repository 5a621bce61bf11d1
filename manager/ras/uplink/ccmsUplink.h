// The stimuli that the phone sends to its call server. Each function queues a frame for the task "tPTunnel", and does
// not block. Thread-safe, even under any lock. Without a signalling channel, the frame is dropped.
//
// For keys, digits and hook changes, send a message to "tPParse" instead (core/messages/to/parser.h), which can queue
// them until there is a channel.
#pragma once

#include <cstdint>
#include <string_view>

#include "core/messages/keyPress.h"

void ccms_send_terminal_type();     // the phone's model and its personal ring
void ccms_send_agent_id_inquiry();  // asks which call-centre agent is logged in

// Send a label that the user has chosen for a button, or an empty one if the user has removed it. The phone's own
// buttons are numbered from 1 to 24, those of the modules from 25. Button 0 with an empty label means that the user has
// removed all labels.
void ccms_send_display_text(int button, std::string_view label);  // in several frames; only the first 15 octets
void ccms_send_text_reply(int button, std::string_view label);    // in one frame, for a server that reads UTF-8

// --- To a small-office call server, which draws its own screens on the phone ---
void ccms_send_remote_key(uint8_t key);  // a key pressed on such a screen, as the server's key code
void ccms_send_label_key();              // the key beside the labels of a button module
// Reports a change at the phone. `value` is the server's code for what has changed, such as 255 for the language, and
// `text` is the new value.
void ccms_send_key_event(uint8_t value, std::string_view text);
enum class FormStatus : uint8_t {
    moreFollows = 1,  // another piece of the text follows
    cancelled = 4,    // by the user
    complete = 5,     // this is the last piece
    resendForm = 6,   // the phone has not received the complete form in time: the server should send it again
};
// Sends a piece, up to three octets, of the text that the user has typed into a form. `form` is the server's number for
// the form.
void ccms_send_form_answer(uint8_t form, FormStatus status, std::string_view piece);

// --- Only for "tPParse" and the signalling link ---
enum class HookReport : uint8_t { change = 0, answer = 1 };  // answer: the server has requested the report
void ccms_send_hook(bool offHook, HookReport report = HookReport::change);
void ccms_send_button(int group, int button);                     // as in ButtonMsg
void ccms_send_dial_digit(int index, bool pressed);               // the index of the key in "0123456789*#"
void ccms_send_dial_string(std::string_view digits, bool smart);  // smart: may begin with "+"; no spaces
// Returns the last key press that has made the phone send a frame. It is the likely cause of the server's next frame.
KeyPress lastKeyForServer();

// The result of the server's request to change an option or a label.
enum class ProgramStatus : uint8_t {
    done = 0,
    offHook = 1,  // the phone refuses changes while it is off hook
    wrongCheckOctet = 2,
    notEnabled = 5,  // the server must first send Command::enableProgramming
    segmentOfAnotherButton = 7,
    segmentOutOfOrder = 8,
};
void ccms_send_program_status(ProgramStatus status);

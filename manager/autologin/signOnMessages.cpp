#include "manager/autologin/signOnMessages.h"

#include "core/xml/xmlReader.h"
#include "platform/tables/rowFor.h"

namespace {

using Type = SignOnCommand::Type;

constexpr struct {
    std::string_view path;
    Type type;
} COMMANDS[] = {
    {"/Velor-SSO/Register", Type::login}, {"/Velor-SSO/Unregister", Type::logout}, {"/Velor-SSO/Lock", Type::lock},
    {"/Velor-SSO/Unlock", Type::unlock},  {"/Velor-SSO/FAC", Type::featureCode},
};

struct CommandReader {
    SignOnCommand command;
    std::string path;

    void startElement(std::string_view element) {
        path.append("/").append(element);
        for (const auto& known : COMMANDS)
            if (path == known.path)
                command = {known.type};
        if (std::string* text = value())
            text->clear();
    }
    void endElement() { path.erase(path.rfind('/')); }
    void handle(std::string_view text) {
        if (std::string* taken = value())
            taken->append(text);
    }

    // Returns where to store the text of the current element, or nullptr if it is not needed.
    std::string* value() {
        if (path == "/Velor-SSO/Register/Extension")
            return &command.credentials.extension;
        if (path == "/Velor-SSO/Register/Password")
            return &command.credentials.password;
        if (path == "/Velor-SSO/Register/RandomString")
            return &command.randomString;
        return path == "/Velor-SSO/FAC/FACvalue" ? &command.featureCode : nullptr;
    }
};

}  // namespace

std::string compacted(std::string_view line) {
    std::string compact;
    bool inTag = false;
    for (const char character : line) {
        inTag = character == '<' || (inTag && character != '>');
        if (character != '\r' && character != '\n' && character != '\t' && (character != ' ' || inTag))
            compact += character;
    }
    return compact;
}

std::optional<SignOnCommand> ParseMsg(std::string_view line) {
    CommandReader reader;
    const XmlResult result =
        readXml(line, {.startElement = [&](auto element, const auto&) { reader.startElement(element); },
                       .endElement = [&] { reader.endElement(); },
                       .text = [&](auto text) { reader.handle(text); }});
    return result == XmlResult::done ? std::optional(reader.command) : std::nullopt;
}

std::string responseLine(SignOnResponse response) {
    constexpr const char* BODIES[] = {
        "<RegistrationSuccessful/>",
        "<RegistrationFailure/>",
        "<UnregistrationSuccessful/>",
        "<LockSuccessful/>",
        "<LockFailure/>",
        "<UnlockSuccessful/>",
        "<UnlockFailure/>",
        "<Busy/>",
        "<Error>  <ErrorCode>1</ErrorCode> </Error>",
        "<Error>  <ErrorCode>2</ErrorCode> </Error>",
        "<Error>  <ErrorCode>3</ErrorCode> </Error>",
    };
    return std::string(R"(<?xml version="1.0" encoding="UTF-8" ?><Velor-SSO SS_Version="1.0"> )") +
           rowFor(BODIES, response) + "</Velor-SSO>\n";
}

#include "manager/autologin/signOnMessages.h"

#include <expat.h>

#include <memory>

namespace {

using Type = SignOnCommand::Type;

constexpr struct {
    std::string_view path;
    Type type;
} COMMANDS[] = {
    {"/Velor-SSO/Register", Type::login}, {"/Velor-SSO/Unregister", Type::logout}, {"/Velor-SSO/Lock", Type::lock},
    {"/Velor-SSO/Unlock", Type::unlock},  {"/Velor-SSO/FAC", Type::featureCode},
};

struct Reading {
    SignOnCommand command;
    std::string path;

    // Null where text means nothing.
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

void beginElement(void* context, const char* name, const char**) {
    Reading& reading = *static_cast<Reading*>(context);
    reading.path += std::string("/") + name;
    for (const auto& command : COMMANDS)
        if (reading.path == command.path)
            reading.command = {command.type};
    if (std::string* value = reading.value())
        value->clear();
}

void endElement(void* context, const char*) {
    std::string& path = static_cast<Reading*>(context)->path;
    path.erase(path.rfind('/'));
}

void takeText(void* context, const char* text, int length) {
    if (std::string* value = static_cast<Reading*>(context)->value())
        value->append(text, length);
}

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
    const std::unique_ptr<XML_ParserStruct, decltype(&XML_ParserFree)> parser(XML_ParserCreate(nullptr),
                                                                              XML_ParserFree);
    // Entities of its own could make a short line grow without bounds.
    if (!parser || line.find("<!ENTITY") != line.npos)
        return std::nullopt;
    Reading reading;
    XML_SetUserData(parser.get(), &reading);
    XML_SetElementHandler(parser.get(), beginElement, endElement);
    XML_SetCharacterDataHandler(parser.get(), takeText);
    if (XML_Parse(parser.get(), line.data(), static_cast<int>(line.size()), true) != XML_STATUS_OK)
        return std::nullopt;
    return reading.command;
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
           BODIES[static_cast<size_t>(response)] + "</Velor-SSO>\n";
}

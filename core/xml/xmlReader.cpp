#include "core/xml/xmlReader.h"

#include <expat.h>

#include <memory>

namespace {

struct Reading {
    XML_Parser parser;
    const XmlHandlers& handlers;
};

void startElement(void* context, const char* element, const char** attributes) {
    XmlAttributes list;
    for (; *attributes; attributes += 2)
        list.emplace_back(attributes[0], attributes[1]);
    static_cast<Reading*>(context)->handlers.startElement(element, list);
}

void endElement(void* context, const char*) {
    static_cast<Reading*>(context)->handlers.endElement();
}

void onText(void* context, const char* text, int length) {
    if (const auto& handle = static_cast<Reading*>(context)->handlers.text)
        handle({text, static_cast<size_t>(length)});
}

void refuseEntity(void* context, const char*, int, const char*, int, const char*, const char*, const char*,
                  const char*) {
    XML_StopParser(static_cast<Reading*>(context)->parser, false);
}

XmlResult resultOf(XML_Error error) {
    switch (error) {
        case XML_ERROR_SYNTAX:
        case XML_ERROR_UNKNOWN_ENCODING:
            return XmlResult::notXml;
        case XML_ERROR_NO_ELEMENTS:
            return XmlResult::endsEarly;
        default:
            return XmlResult::notWellFormed;
    }
}

}  // namespace

XmlResult readXml(std::string_view document, const XmlHandlers& handlers) {
    const std::unique_ptr<XML_ParserStruct, decltype(&XML_ParserFree)> parser(XML_ParserCreate(nullptr),
                                                                              XML_ParserFree);
    Reading reading{parser.get(), handlers};
    XML_SetUserData(parser.get(), &reading);
    XML_SetElementHandler(parser.get(), startElement, endElement);
    XML_SetCharacterDataHandler(parser.get(), onText);
    XML_SetEntityDeclHandler(parser.get(), refuseEntity);
    if (XML_Parse(parser.get(), document.data(), static_cast<int>(document.size()), true) == XML_STATUS_OK)
        return XmlResult::done;
    return resultOf(XML_GetErrorCode(parser.get()));
}

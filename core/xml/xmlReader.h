// A SAX parser for small XML documents, which may be untrusted.
#pragma once

#include <functional>
#include <string_view>
#include <utility>
#include <vector>

using XmlAttributes = std::vector<std::pair<std::string_view, std::string_view>>;  // names and values

// The parameters are in UTF-8, and valid only during the call. `startElement` and `endElement` are required.
struct XmlHandlers {
    std::function<void(std::string_view element, const XmlAttributes& attributes)> startElement;
    std::function<void()> endElement;                 // the innermost open element ends
    std::function<void(std::string_view text)> text;  // may be called several times for one text
};

enum class XmlResult {
    done,
    endsEarly,      // the document has no element, or ends outside a tag while an element is open
    notWellFormed,  // the document is malformed; the functions were called for the part before the error
    notXml,         // the text does not begin like an XML document, or has an unknown encoding
};

// Rejects documents that define entities as notWellFormed, since these could expand to a huge text.
XmlResult readXml(std::string_view document, const XmlHandlers& handlers);

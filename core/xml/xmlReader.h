// Reads a small XML document, which may come from outside, and calls a function for each element.
#pragma once

#include <functional>
#include <string_view>
#include <utility>
#include <vector>

using XmlAttributes = std::vector<std::pair<std::string_view, std::string_view>>;  // names and values

// What the functions get is valid only during the call.
struct XmlHandlers {
    std::function<void(std::string_view element, const XmlAttributes& attributes)> begin;
    std::function<void()> end;                        // the element that has begun last, and not ended yet, ends
    std::function<void(std::string_view text)> text;  // in UTF-8; a text may come in pieces. Need not be set
};

enum class XmlResult {
    done,
    noElement,      // the document is empty, or ends before its first element
    notWellFormed,  // the document has a fault. The functions were called for what stands before it
    notXml,         // the text is something else, or its encoding is unknown
};

// A document that defines its own entities is refused as notWellFormed: a short text could become a huge one by them.
XmlResult readXml(std::string_view document, const XmlHandlers& handlers);

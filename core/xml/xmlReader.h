// Reads a small XML document, which may come from outside, and calls a function for each element.
#pragma once

#include <functional>
#include <string_view>
#include <utility>
#include <vector>

using XmlAttributes = std::vector<std::pair<std::string_view, std::string_view>>;  // names and values

// What the functions get is in UTF-8, and valid only during the call. `begin` and `end` must be set.
struct XmlHandlers {
    std::function<void(std::string_view element, const XmlAttributes& attributes)> begin;
    std::function<void()> end;                        // for the innermost element that is open
    std::function<void(std::string_view text)> text;  // a text may come in pieces
};

enum class XmlResult {
    done,
    endsEarly,      // the document has no element, or ends outside of a tag while an element is open
    notWellFormed,  // the document is faulty, or no XML. The functions were called for what stands before the fault
    notXml,         // the text does not begin like XML, or has an unknown encoding
};

// A document that defines its own entities is refused as notWellFormed: a short text could become a huge one by them.
XmlResult readXml(std::string_view document, const XmlHandlers& handlers);

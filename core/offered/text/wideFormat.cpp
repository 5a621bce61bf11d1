#include "core/offered/text/wideFormat.h"

#include <algorithm>
#include <cstdint>
#include <cwchar>
#include <string>
#include <utility>

#include "core/text/characterClass.h"

namespace {

constexpr std::wstring_view BLANKS = L"                ";
constexpr std::wstring_view ZEROS = L"0000000000000000";

enum class Size { Short, Int, Long, LongLong };

// The part of a conversion specification between "%" and the letter, such as "-08" in "%-08d".
struct Conversion {
    bool space = false, alternate = false, plus = false, leftAdjust = false, zeroPad = false;
    int width = 0;
    int precision = -1;  // -1 if not specified
    Size size = Size::Int;
};

class Formatter {
public:
    Formatter(const wchar_t* format, va_list arguments, const WideSink& sink) : m_format(format), m_sink(sink) {
        va_copy(m_arguments, arguments);
    }
    ~Formatter() { va_end(m_arguments); }
    Formatter(const Formatter&) = delete;
    Formatter& operator=(const Formatter&) = delete;

    int run() {
        while (*m_format && !m_stopped) {
            const std::wstring_view plain(m_format, std::wcscspn(m_format, L"%"));
            put(plain);
            m_format += plain.size();
            if (!*m_format)
                break;
            ++m_format;
            const Conversion conversion = readConversion();
            if (*m_format)
                convert(conversion, *m_format++);
        }
        return m_count;
    }

private:
    Conversion readConversion() {
        Conversion conversion;
        for (;; ++m_format) {
            switch (*m_format) {
                case L' ':
                    conversion.space = true;
                    break;
                case L'#':
                    conversion.alternate = true;
                    break;
                case L'+':
                    conversion.plus = true;
                    break;
                case L'-':
                    conversion.leftAdjust = true;
                    break;
                case L'0':
                    conversion.zeroPad = true;
                    break;
                case L'h':
                    conversion.size = Size::Short;
                    break;
                case L'l':
                    conversion.size = conversion.size == Size::Long ? Size::LongLong : Size::Long;
                    break;
                case L'L':
                    break;
                case L'.':
                    ++m_format;
                    conversion.precision = std::max(readNumber(), -1);
                    break;
                default:
                    if (*m_format != L'*' && !isDecDigit(*m_format))
                        return conversion;
                    conversion.width = readNumber();
                    if (conversion.width < 0) {
                        conversion.leftAdjust = true;
                        conversion.width = -conversion.width;
                    }
            }
        }
    }

    // Returns the next number in the format, or 0 if there is none. "*" reads it from the arguments. Leaves m_format at
    // the last character read.
    int readNumber() {
        if (*m_format == L'*')
            return va_arg(m_arguments, int);
        int number = 0;
        while (isDecDigit(*m_format))
            number = std::min(number * 10 + static_cast<int>(*m_format++ - L'0'), 1'000'000);
        --m_format;
        return number;
    }

    void convert(Conversion conversion, wchar_t letter) {
        switch (letter) {
            case L'D':
                conversion.size = Size::Long;
                [[fallthrough]];
            case L'd':
            case L'i':
                return putSigned(conversion, signedArgument(conversion.size));
            case L'U':
                conversion.size = Size::Long;
                [[fallthrough]];
            case L'u':
                return putNumber(conversion, L"", unsignedArgument(conversion.size), 10);
            case L'O':
                conversion.size = Size::Long;
                [[fallthrough]];
            case L'o':
                return putNumber(conversion, L"", unsignedArgument(conversion.size), 8);
            case L'x':
            case L'X':
                return putHexadecimal(conversion, letter);
            case L'p':
                return putNumber(conversion, L"0x", reinterpret_cast<uintptr_t>(va_arg(m_arguments, void*)), 16);
            case L'c': {
                const auto character = static_cast<wchar_t>(va_arg(m_arguments, int));
                return putField(conversion, {&character, 1});
            }
            case L's':
                return putText(conversion, va_arg(m_arguments, const wchar_t*));
            case L'n':
                return storeCount(conversion.size);
            default:
                return put({&letter, 1});
        }
    }

    int64_t signedArgument(Size size) {
        switch (size) {
            case Size::Short:
                return static_cast<short>(va_arg(m_arguments, int));
            case Size::Int:
                return va_arg(m_arguments, int);
            case Size::Long:
                return va_arg(m_arguments, long);
            default:
                return va_arg(m_arguments, long long);
        }
    }

    uint64_t unsignedArgument(Size size) {
        switch (size) {
            case Size::Short:
                return static_cast<unsigned short>(va_arg(m_arguments, int));
            case Size::Int:
                return va_arg(m_arguments, unsigned);
            case Size::Long:
                return va_arg(m_arguments, unsigned long);
            default:
                return va_arg(m_arguments, unsigned long long);
        }
    }

    void storeCount(Size size) {
        switch (size) {
            case Size::Short:
                *va_arg(m_arguments, short*) = static_cast<short>(m_count);
                break;
            case Size::LongLong:
                *va_arg(m_arguments, long long*) = m_count;
                break;
            case Size::Long:
                *va_arg(m_arguments, long*) = m_count;
                break;
            default:
                *va_arg(m_arguments, int*) = m_count;
        }
    }

    void putSigned(const Conversion& conversion, int64_t value) {
        const uint64_t size = value < 0 ? 0 - static_cast<uint64_t>(value) : static_cast<uint64_t>(value);
        putNumber(conversion, value < 0 ? L"-" : conversion.plus ? L"+" : conversion.space ? L" " : L"", size, 10);
    }

    void putHexadecimal(const Conversion& conversion, wchar_t letter) {
        const uint64_t value = unsignedArgument(conversion.size);
        const wchar_t* prefix = !conversion.alternate || value == 0 ? L"" : letter == L'x' ? L"0x" : L"0X";
        putNumber(conversion, prefix, value, 16, letter == L'X');
    }

    // Writes, in this order: spaces, the sign or prefix, zeros, the digits, spaces.
    void putNumber(const Conversion& conversion, std::wstring_view prefix, uint64_t value, unsigned base,
                   bool upperCase = false) {
        const std::wstring_view characters = upperCase ? L"0123456789ABCDEF" : L"0123456789abcdef";
        std::wstring digits;
        for (; value; value /= base)
            digits.insert(digits.begin(), characters[value % base]);
        if (digits.empty() && conversion.precision != 0)
            digits = L"0";
        if (base == 8 && conversion.alternate && !digits.starts_with(L'0'))
            digits.insert(digits.begin(), L'0');

        int zeros = std::max(conversion.precision - static_cast<int>(digits.size()), 0);
        int blanks = conversion.width - static_cast<int>(prefix.size() + digits.size()) - zeros;
        if (conversion.zeroPad && !conversion.leftAdjust && conversion.precision < 0)
            zeros = std::exchange(blanks, 0);
        if (!conversion.leftAdjust)
            pad(BLANKS, blanks);
        put(prefix);
        pad(ZEROS, zeros);
        put(digits);
        if (conversion.leftAdjust)
            pad(BLANKS, blanks);
    }

    void putText(const Conversion& conversion, const wchar_t* text) {
        if (!text)
            text = L"(null)";
        const size_t length = conversion.precision < 0 ? std::wcslen(text) : wcsnlen(text, conversion.precision);
        putField(conversion, {text, length});
    }

    void putField(const Conversion& conversion, std::wstring_view text) {
        const int padding = conversion.width - static_cast<int>(text.size());
        if (!conversion.leftAdjust)
            pad(conversion.zeroPad ? ZEROS : BLANKS, padding);
        put(text);
        if (conversion.leftAdjust)
            pad(BLANKS, padding);
    }

    void pad(std::wstring_view run, int count) {
        for (; count > 0; count -= static_cast<int>(run.size()))
            put(run.substr(0, count));
    }

    void put(std::wstring_view text) {
        if (text.empty() || m_stopped)
            return;
        m_stopped = m_sink(text) != 0;
        m_count += static_cast<int>(text.size());
    }

    const wchar_t* m_format;
    const WideSink& m_sink;
    va_list m_arguments;
    int m_count = 0;
    bool m_stopped = false;
};

}  // namespace

int wfmtEngine(const wchar_t* format, va_list arguments, const WideSink& sink) {
    return Formatter(format, arguments, sink).run();
}

int wfmtVsprintf(wchar_t* destination, const wchar_t* format, va_list arguments) {
    if (!destination || !format)
        return -1;
    const int count = wfmtEngine(format, arguments, [&destination](std::wstring_view text) {
        destination = std::copy(text.begin(), text.end(), destination);
        return 0;
    });
    *destination = 0;
    return count;
}

int wfmtSprintf(wchar_t* destination, const wchar_t* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    const int count = wfmtVsprintf(destination, format, arguments);
    va_end(arguments);
    return count;
}

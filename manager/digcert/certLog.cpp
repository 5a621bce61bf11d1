#include "manager/digcert/certLog.h"

#include <openssl/err.h>

#include <cstdarg>

#include "core/log/formatText.h"
#include "platform/console/console.h"

void cmt_log(const char* format, ...) {
    va_list values;
    va_start(values, format);
    printLine("Cert: %s", formatTextList(format, values).c_str());
    va_end(values);
}

std::nullopt_t cmt_fail(const char* format, ...) {
    va_list values;
    va_start(values, format);
    cmt_log("%s", formatTextList(format, values).c_str());
    va_end(values);
    ERR_clear_error();  // otherwise the next TLS call of this task would report these errors as its own
    return std::nullopt;
}

/*
 * Builds the texts of a certificate request from settings. Keyword replacement is the common step:
 * the subject is the configured name with its keywords replaced, followed by a common name that
 * goes through the same replacement. The settings are read anew on each call, so a changed setting
 * affects the next request.
 */
#include "manager/certmgmt/phoneIdentity.h"

#include <algorithm>
#include <sstream>

#include "manager/data/setting.h"
#include "manager/digcert/certLog.h"

namespace {

constexpr std::string_view MAC_ADDRESS = "$MACADDR", SERIAL_NUMBER = "$SERIALNO";

std::string cmt_get_PhoneMAC() {
    std::string address = setting<eDATA_MACADDR>();
    // "0A:1B:2C:3D:4E:5F" becomes "0A1B2C3D4E5F".
    std::erase(address, ':');
    return address;
}

void replaceAll(std::string& text, std::string_view keyword, const std::string& value) {
    // Continues behind the inserted value. Searching it again would never end if the value
    // contained the keyword.
    for (size_t position = 0; (position = text.find(keyword, position)) != std::string::npos; position += value.size())
        text.replace(position, keyword.size(), value);
}

}  // namespace

std::string cmt_xlate_keywords(std::string text) {
    replaceAll(text, MAC_ADDRESS, cmt_get_PhoneMAC());
    replaceAll(text, SERIAL_NUMBER, setting<eDATA_PHONESN>());
    return text;
}

std::string cmt_get_subject_id() {
    const std::string pattern = setting<eDATA_MYCERTCN>(), name = cmt_xlate_keywords(pattern);
    // An unchanged text means that no keyword was found. A fixed name would be the same on every
    // phone with these settings, so the serial number is used instead.
    return name != pattern ? name : setting<eDATA_PHONESN>();
}

std::optional<std::string> cmt_create_subject() {
    constexpr int MAX_LENGTH = 256;
    std::string subject = cmt_xlate_keywords(setting<eDATA_MYCERTDN>());
    if (!subject.starts_with('/'))
        subject.insert(0, "/");
    // "O=Org" has become "/O=Org" by now and gets "/CN=" appended. An empty setting has become "/"
    // and gets only "CN=", which avoids a double slash.
    subject += (subject.ends_with('/') ? "CN=" : "/CN=") + cmt_get_subject_id();
    // The limit includes the slashes and the common name; exactly 256 characters are still
    // accepted.
    if (subject.size() > MAX_LENGTH)
        return cmt_fail("cmt_create_subject:Subject Name too long - max %d characters", MAX_LENGTH);
    return subject;
}

std::string cmt_get_challenge_pwd() {
    const std::string password = setting<eDATA_SCEPPASSWORD>();
    if (password == MAC_ADDRESS)
        return cmt_get_PhoneMAC();
    return password == SERIAL_NUMBER ? setting<eDATA_PHONESN>() : password;
}

std::string cmt_get_X509KUsage() {
    constexpr std::string_view KNOWN[] = {"digitalSignature", "nonRepudiation", "keyEncipherment",
                                          "dataEncipherment", "keyAgreement",   "keyCertSign",
                                          "cRLSign",          "encipherOnly",   "decipherOnly"};
    std::istringstream configured(setting<eDATA_MYCERTKEYUSAGE>());
    std::string usages;
    // Names must match exactly, including case. Spaces are not trimmed, so in "keyAgreement,
    // cRLSign" the second name is dropped. The configured order is kept.
    for (std::string usage; std::getline(configured, usage, ',');)
        if (std::ranges::count(KNOWN, usage))
            usages += (usages.empty() ? "" : ",") + usage;
    return usages;
}

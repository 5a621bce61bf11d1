#include "manager/certmgmt/certificateReport.h"

#include "core/log/formatText.h"
#include "manager/digcert/certificateFacts.h"

std::string nameInLog(const X509* certificate) {
    return formatText("certificate with subject %.64s, issuer %.64s, serial number %.64s",
                      subjectName(certificate).c_str(), issuerName(certificate).c_str(),
                      serialNumber(certificate).c_str());
}

void cmt_get_cert_info(const X509* certificate, const char* what, LogLevel level) {
    logAt(level, "%s %s", what, nameInLog(certificate).c_str());
}

void reportRevoked(const X509* certificate) {
    cmt_get_cert_info(certificate, "TLS connection is closed as result of OCSP revocation operation for",
                      LogLevel::failure);
}

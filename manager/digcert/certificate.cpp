#include "manager/digcert/certificate.h"

#include "manager/digcert/openSsl.h"

Certificate owned(X509* certificate) {
    return {certificate, X509_free};
}

PrivateKey owned(EVP_PKEY* key) {
    return {key, EVP_PKEY_free};
}

Certificate shared(X509* certificate) {
    return certificate && X509_up_ref(certificate) ? owned(certificate) : nullptr;
}

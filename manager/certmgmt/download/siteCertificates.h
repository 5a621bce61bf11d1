// The site certificates, with which the manufacturer's service staff log in to the phones of a site. The phone
// downloads and stores them, and a program of the board installs them.
#pragma once

// Replaces all installed site certificates with those that ZELT_SITE_CERTS names. Downloads them first if the names
// have changed or the last download failed; if a file cannot be downloaded, the previous one is kept. Only uninstalls
// the certificates if ZELT_SITE_CERTS is empty or has a space before a name, or if ZELT_SITE_AUTH_FACTOR does not have
// 10 to 20 characters. Does nothing if the board does not have the program.
void installSiteCertificates();

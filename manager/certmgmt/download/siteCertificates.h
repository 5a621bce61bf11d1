// The site's certificates for the maker's service staff, who log in at the phones of the site with them. The phone
// downloads and stores the certificates, and a program of the board installs them.
#pragma once

// Installs the certificates that ZELT_SITE_CERTS names, in place of all that were installed. Downloads them first if
// the names have changed, or if a download failed last time. A file that cannot be downloaded leaves the former file
// in its place. No certificate stays installed if ZELT_SITE_CERTS names none or has a blank before a name, or if
// ZELT_SITE_AUTH_FACTOR does not have 10 to 20 characters. Does nothing without the program.
void installSiteCertificates();

// The site's certificates for the maker's service staff, who log in at the phones of the site with them. The phone
// downloads and stores the certificates, and a program of the board installs them.
#pragma once

// Downloads the certificates that ZELT_SITE_CERTS names, unless the names are the same as last time, and replaces the
// installed ones. Removes all if that setting is empty, or if ZELT_SITE_AUTH_FACTOR does not have 10 to 20 characters.
// Does nothing on a board without the program.
void installSiteCertificates();

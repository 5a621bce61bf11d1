// The site's certificates for the maker's service staff: whoever has one may log in at the phones of the site. The
// phone downloads and stores them, and a program of the board installs them.
#pragma once

// Downloads those that ZELT_SITE_CERTS names, and replaces the installed ones. Does nothing on a board without that
// program.
void installSiteCertificates();

// Sanitizer options for the display libraries, in every test program.

// Fontconfig keeps its data until the process exits.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig.so";
}
extern "C" const char* __lsan_default_options() {
    return "print_suppressions=0";
}

// The leak checker of GCC 12 crashes if the thread-local data of Qt's plug-ins is at certain addresses, since it only
// guesses where that data is.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0";
}

// Part of all programs. Graphics drivers leak a little memory at the end. When they are unloaded, the leak checker can't tell
// their leaks from ours, so a sanitized program unloads nothing.
#ifdef __SANITIZE_ADDRESS__
extern "C" int dlclose(void*) noexcept { return 0; }
#endif

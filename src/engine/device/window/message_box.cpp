#include "engine/device/window/message_box.h"

#include <SDL.h>
#include <fcntl.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>

namespace engine {
namespace {

constexpr std::size_t LineLength = 70;

// The box grows with its longest line, beyond the desktop if need be.
std::string Wrapped(std::string text) {
    for (std::size_t start = 0; text.size() - start > LineLength;) {
        std::size_t gap = text.rfind(' ', start + LineLength);
        if (gap == text.npos || gap < start)
            gap = text.find(' ', start);
        if (gap == text.npos)
            break;
        text[gap] = '\n';
        start = gap + 1;
    }
    return text;
}

// Whoever reads the game's output waits until every process has let go of it.
void Detach() {
    setsid();
    const int nowhere = open("/dev/null", O_RDWR);
    for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO})
        dup2(nowhere, stream);
    closefrom(STDERR_FILENO + 1);
    for (const int signal : {SIGHUP, SIGINT, SIGTERM})
        std::signal(signal, SIG_DFL);
    // Xlib calls exit when the display goes, and what is destroyed then would wait for threads that stayed behind.
    std::atexit([] { _exit(1); });
}

// SDL would put a box on the desktop even when it was told to show no window.
bool RunsUnseen() {
    const char* chosen = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    const std::string_view driver = chosen ? chosen : "";
    return driver == "dummy" || driver == "offscreen";
}

} // namespace

void LeaveMessageBox(const std::string& title, std::string_view message) {
    if (RunsUnseen() || fork() != 0)
        return;
    Detach();
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), Wrapped(std::string(message)).c_str(), nullptr);
    _exit(0);
}

} // namespace engine

/*
 * Runs the builder from the command line, printing refusals to the error stream. It exits with 0
 * for a complete pack, 1 when anything was refused and 2 for wrong arguments.
 */
#include "build_content/build_pack.h"
#include "engine/device/settings.h"
#include "engine/scene/frame_loop.h"

#include <iostream>

int main(int argc, char** argv) {
    if (argc != 3 && argc != 4) {
        std::cerr << "usage: build_content SOURCE_FOLDER PACK_FOLDER [SETTINGS_FILE]\n";
        return 2;
    }
    std::vector<std::string> refusals;
    try {
        // Settings are loaded before BuildPack runs; a failure in either is printed like a
        // refusal.
        engine::Settings::Load(argc == 4 ? argv[3] : "config/settings.json");
        refusals = content::BuildPack(argv[1], argv[2]);
    } catch (const std::exception& failure) {
        refusals.emplace_back(failure.what());
    }
    for (const std::string& refusal : refusals)
        std::cerr << "error: " << refusal << '\n';
    engine::FrameLoop::Shutdown();
    return refusals.empty() ? 0 : 1;
}

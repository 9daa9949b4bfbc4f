set(NIVO_STANDARD_HEADERS
    <algorithm> <any> <array> <cmath> <coroutine> <cstdint> <deque> <filesystem> <functional> <limits> <map> <memory>
    <optional> <set> <span> <stdexcept> <string> <string_view> <tuple> <typeindex> <unordered_map> <unordered_set>
    <utility> <variant> <vector> <glm/vec2.hpp> <glm/vec3.hpp> <glm/vec4.hpp> <glm/mat4x4.hpp> <glm/common.hpp>
    <glm/geometric.hpp> <glm/gtc/quaternion.hpp>)

file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/empty.cpp CONTENT "")

# A target that only precompiles headers, for others to reuse.
function(nivo_precompiled_headers target)
    add_library(${target} OBJECT ${CMAKE_BINARY_DIR}/empty.cpp)
    target_precompile_headers(${target} PRIVATE ${ARGN})
endfunction()

nivo_precompiled_headers(nivo_pch ${NIVO_STANDARD_HEADERS})

# Every source file under a folder, sub-folders included.
function(nivo_sources result folder)
    file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${folder}/*.cpp)
    set(${result} ${found} PARENT_SCOPE)
endfunction()

# One library from one folder, but for its main.cpp: screens/home becomes nivo_screens_home.
function(nivo_library folder)
    string(REPLACE "/" "_" name nivo_${folder})
    nivo_sources(sources ${folder})
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    add_library(${name} STATIC ${sources} ${CMAKE_BINARY_DIR}/empty.cpp)
    target_include_directories(${name} PUBLIC ${CMAKE_CURRENT_SOURCE_DIR})
    target_precompile_headers(${name} REUSE_FROM nivo_pch)
    target_link_libraries(${name} ${ARGN})
endfunction()

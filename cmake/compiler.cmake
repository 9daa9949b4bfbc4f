set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)

# Battle figures must be the same on every machine, so multiplies and adds are never fused.
add_compile_options(-Wall -Wextra -ffp-contract=off)
# Records are initialised by naming only the members that matter.
add_compile_options(-Wno-missing-field-initializers)
add_compile_definitions(GLM_FORCE_CTOR_INIT GLM_FORCE_XYZW_ONLY)
# Libraries that only unreached helpers call must not be loaded when the game starts.
add_link_options(-Wl,--as-needed)

if(NIVO_SANITIZERS)
    add_compile_options(-fsanitize=${NIVO_SANITIZERS} -fno-sanitize-recover=all -fno-omit-frame-pointer)
    add_link_options(-fsanitize=${NIVO_SANITIZERS})
endif()

find_program(NIVO_CCACHE ccache)
if(NIVO_CCACHE)
    # These settings let precompiled headers be cached and several checkouts share one cache.
    set(CMAKE_CXX_COMPILER_LAUNCHER
        env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${NIVO_CCACHE})
endif()

find_program(NIVO_MOLD mold)
if(NIVO_MOLD)
    add_link_options(-fuse-ld=mold)
endif()

# The compiler cache and a fast linker, where the machine has them, and precompiled headers.

find_program(CCACHE ccache)
if(CCACHE AND NOT CMAKE_CXX_COMPILER_LAUNCHER)
    # With relative paths, all checkouts of one machine share their cached objects.
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
endif()

find_program(MOLD mold)
find_program(LLD ld.lld)
if(MOLD)
    add_link_options(-fuse-ld=mold)
elseif(LLD)
    add_link_options(-fuse-ld=lld)
endif()

# Lets `target` use the precompiled header cmake/pch/`header`.h, compiled with the further flags. They halve a cold build
# but slow every ccache hit, so only the presets of players and of CI switch them on.
function(use_precompiled_header target header)
    if(NOT ISLANDS_PCH)
        return()
    endif()
    string(MAKE_C_IDENTIFIER "pch-${header}${ARGN}" pch)
    if(NOT TARGET ${pch})
        file(CONFIGURE OUTPUT generated/empty.cpp CONTENT "")
        add_library(${pch} OBJECT ${PROJECT_BINARY_DIR}/generated/empty.cpp)
        target_link_libraries(${pch} PUBLIC common)
        target_compile_options(${pch} PRIVATE ${ARGN})
        target_precompile_headers(${pch} PRIVATE ${PROJECT_SOURCE_DIR}/cmake/pch/${header}.h)
    endif()
    target_precompile_headers(${target} REUSE_FROM ${pch})
endfunction()

# What every target shares: warnings, include folders, the libraries of the distribution.

find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
pkg_check_modules(DISTRO REQUIRED IMPORTED_TARGET
    sdl2 SDL2_mixer freetype2 libpng libjpeg zlib liblzma pugixml libcurl libzip fmt)
find_library(GIF gif REQUIRED)

add_library(common INTERFACE)
target_include_directories(common INTERFACE ${PROJECT_SOURCE_DIR}/src ${PROJECT_SOURCE_DIR}/tools)
target_link_libraries(common INTERFACE PkgConfig::DISTRO ${GIF} Threads::Threads)
target_compile_options(common INTERFACE
    -Wall -Wextra -Werror -Wnon-virtual-dtor -Woverloaded-virtual -Wno-missing-field-initializers
    -Wno-restrict # g++ 12 sees overlaps in plain strings when it optimises
    -Wno-subobject-linkage # a unity batch includes .cpp files, whose anonymous namespaces g++ then takes for a header's
    -fmax-errors=10 -fno-math-errno)
# "Not a number" means "not given" all over the system: no option that assumes finite maths.

if(CMAKE_CXX_COMPILER_ID STREQUAL GNU)
    # g++ 12 crashes when it collects its garbage in the middle of a coroutine. A batch needs 600 MB without it.
    target_compile_options(common INTERFACE "SHELL:--param ggc-min-heapsize=1000000")
endif()

if(ISLANDS_SANITIZE)
    target_compile_options(common INTERFACE -fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer
        -Wno-maybe-uninitialized  # with the checks in, g++ 12 sees ghosts in <regex>
        -fno-sanitize=vptr)       # and takes a method of a second base for a call on the wrong object
    target_link_options(common INTERFACE -fsanitize=address,undefined
        -no-pie) # Hundreds of test processes start faster when nothing has to be relocated.
endif()

# Folders find their own files, so that adding a class changes no list here.

# Sets `sources` to all .cpp files below `top`, and `folders` to the folders that hold them. A scene without code of
# its own is only a header, so those count too.
macro(find_sources top)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/${top}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    file(GLOB scene_headers CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/${top}/game/scenes/*/*.h
        ${PROJECT_SOURCE_DIR}/${top}/game/scenes/*/*/*.h)
    set(folders ${sources} ${scene_headers})
    list(TRANSFORM folders REPLACE "/[^/]+$" "")
    list(REMOVE_DUPLICATES folders)
    list(SORT folders)
endmacro()

# Replaces the list of sources in `sources_variable` by generated files that each include some of them: what costs most
# is reading the headers, and compiling what they hold. CMake's own unity files hold absolute paths, with which no two
# checkouts would share a ccache entry.
#
# A file's batch follows from its name, not from how many files there are: a new file changes the batch that it falls
# into, and no other. Each file has a place on a line, near those of its folder; a stretch with too many is halved.
function(make_unity_batches name sources_variable)
    set(files "")
    foreach(source ${${sources_variable}})
        string(REGEX REPLACE "^(${PROJECT_BINARY_DIR}/generated|${PROJECT_SOURCE_DIR}/(src|tests|tools))/" "" file ${source})
        cmake_path(GET file PARENT_PATH folder)
        string(MD5 folder_hash "${folder}")
        string(MD5 file_hash ${file})
        string(SUBSTRING ${folder_hash} 0 3 folder_place)
        string(SUBSTRING ${file_hash} 0 3 file_place)
        math(EXPR place "0x${folder_place}${file_place}")
        list(APPEND files "${place}:${file}")
    endforeach()
    set(batches "")
    add_unity_batches(${name} 0 0x1000000 ${files})
    set(${sources_variable} ${batches} PARENT_SCOPE)
endfunction()

# Appends batches of the files, whose places lie between `begin` and `end`, to `batches`.
function(add_unity_batches name begin end)
    set(most 24)
    math(EXPR middle "(${begin} + ${end}) / 2")
    list(LENGTH ARGN count)
    if(count GREATER most AND middle GREATER begin)
        set(left "")
        set(right "")
        foreach(file ${ARGN})
            string(REGEX MATCH "^[0-9]+" place ${file})
            if(place LESS middle)
                list(APPEND left ${file})
            else()
                list(APPEND right ${file})
            endif()
        endforeach()
        add_unity_batches(${name} ${begin} ${middle} ${left})
        add_unity_batches(${name} ${middle} ${end} ${right})
    elseif(count GREATER 0)
        set(includes ${ARGN})
        list(TRANSFORM includes REPLACE "^[0-9]+:(.+)" "#include \"\\1\"\n")
        string(JOIN "" text ${includes})
        set(batch ${PROJECT_BINARY_DIR}/generated/${name}-${begin}.cpp)
        file(CONFIGURE OUTPUT ${batch} CONTENT "${text}")
        list(APPEND batches ${batch})
    endif()
    set(batches ${batches} PARENT_SCOPE)
endfunction()

# Adds the sources of the listed folders as an object library that compiles as unity batches, and sets `name` to its
# name, which comes from the folder `package`. Names in anonymous namespaces must therefore be unique within it.
macro(add_package_library package)
    file(RELATIVE_PATH name ${PROJECT_SOURCE_DIR} ${package})
    string(REGEX REPLACE "^src/" "" name ${name})
    string(REPLACE "/" "-" name ${name})
    set(own "")
    foreach(folder ${ARGN})
        set(files ${sources})
        list(FILTER files INCLUDE REGEX "^${folder}/[^/]+$")
        list(APPEND own ${files})
        if(name MATCHES "^game-scenes-")
            add_scene_registration(${folder} own)
        endif()
    endforeach()
    make_unity_batches(${name} own)
    add_library(${name} OBJECT ${own})
    target_link_libraries(${name} PUBLIC common)
endmacro()

# Lets `target` use the precompiled header of the game, and the flags for code that takes little of a frame's time.
function(compile_as_game target)
    use_precompiled_header(${target} game ${ISLANDS_GAME_FLAGS})
    target_compile_options(${target} PRIVATE ${ISLANDS_GAME_FLAGS})
endfunction()

# Adds a library for each package below `top`, and appends their names to the list `libraries_variable`. A package is an
# island, a folder of the platform or of the game, or another layer as a whole. What takes a frame's time comes first:
# of a template that several libraries contain, the linker keeps the first copy, which must be an optimised one.
function(add_source_folders top libraries_variable)
    find_sources(${top})
    set(packages ${folders})
    list(TRANSFORM packages REPLACE
        "^(${PROJECT_SOURCE_DIR}/${top}/(game/scenes/[^/]+|(platform|game)/[^/]+|[^/]+)).*" "\\1")
    list(REMOVE_DUPLICATES packages)
    set(cold_libraries "")
    foreach(package ${packages})
        set(members ${folders})
        list(FILTER members INCLUDE REGEX "^${package}(/|$)")
        add_package_library(${package} ${members})
        if(name MATCHES "^(platform|vessa|tools)")
            use_precompiled_header(${name} standard)
            list(APPEND ${libraries_variable} ${name})
        elseif(name MATCHES "^(engine|devtools|game-(components|systems|util))$")
            use_precompiled_header(${name} game)
            list(APPEND ${libraries_variable} ${name})
        else()
            compile_as_game(${name})
            list(APPEND cold_libraries ${name})
        endif()
    endforeach()
    list(APPEND ${libraries_variable} ${cold_libraries})
    set(${libraries_variable} ${${libraries_variable}} PARENT_SCOPE)
endfunction()

# Adds the one test program, linked to the libraries named after `top`. `ctest` runs it once for each folder.
function(add_folder_tests top)
    find_sources(${top})
    add_executable(tests ${top}/main.cpp)
    set(targets tests)
    foreach(folder ${folders})
        add_package_library(${folder} ${folder})
        target_link_libraries(tests PRIVATE ${name})
        list(APPEND targets ${name})

        file(RELATIVE_PATH path ${PROJECT_SOURCE_DIR}/${top} ${folder})
        add_test(NAME ${path} WORKING_DIRECTORY ${PROJECT_SOURCE_DIR} COMMAND tests
            --source-file=*/${top}/${path}/*.cpp --source-file-exclude=*/${top}/${path}/*/*.cpp)
        set_tests_properties(${path} PROPERTIES TIMEOUT 600)
    endforeach()
    target_link_libraries(tests PRIVATE common ${ARGN})
    foreach(target ${targets})
        target_include_directories(${target} PRIVATE ${PROJECT_SOURCE_DIR}/${top})
        target_compile_options(${target} PRIVATE -O0) # This halves the time to build; the tested code keeps its own level.
        target_compile_definitions(${target} PRIVATE DOCTEST_CONFIG_SUPER_FAST_ASSERTS)
    endforeach()
endfunction()

# Adds the one benchmark program, linked to the libraries named after `top`. It is never part of a test run.
function(add_folder_benchmarks top)
    find_sources(${top})
    find_package(benchmark REQUIRED)
    add_executable(bench ${sources})
    target_link_libraries(bench PRIVATE common ${ARGN} benchmark::benchmark_main)
endfunction()

# Adds a program for each folder below `top` that has a main.cpp. Those named after ART link the platform and the art
# compiler only; the others link the game.
function(add_command_line_tools top)
    cmake_parse_arguments(PARSE_ARGV 1 tools "" "" ART)
    file(GLOB mains CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/${top}/*/main.cpp)
    foreach(main ${mains})
        cmake_path(GET main PARENT_PATH folder)
        cmake_path(GET folder FILENAME name)
        file(GLOB_RECURSE own CONFIGURE_DEPENDS ${folder}/*.cpp)
        add_executable(${name} ${own})
        if(name IN_LIST tools_ART)
            target_link_libraries(${name} PRIVATE common ${PLATFORM_LIBRARIES} ${ART_LIBRARIES})
            use_precompiled_header(${name} standard)
        else()
            target_link_libraries(${name} PRIVATE common ${GAME_LIBRARIES})
            compile_as_game(${name})
        endif()
        set_target_properties(${name} PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/tools)
    endforeach()
endfunction()

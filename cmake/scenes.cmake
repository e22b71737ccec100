# The build lists the islands' classes from their folders, so that adding a scene touches no shared file.
# src/game/scenes/sceneRegistry.h describes what the generated code does.

# Generates the registration of the classes in one folder below src/game/scenes, and appends it to `sources_variable`.
# An island's base scene (FamilyScene.h in the island's own folder or its "shared" folder) can't be loaded and is left out.
function(add_scene_registration folder sources_variable)
    file(RELATIVE_PATH path ${PROJECT_SOURCE_DIR}/src ${folder})
    string(REPLACE "/" "." package ${path})
    string(REPLACE "/" ";" parts ${path})
    list(GET parts 2 island)
    file(GLOB headers CONFIGURE_DEPENDS RELATIVE ${folder} ${folder}/*.h)
    list(FILTER headers INCLUDE REGEX "^[A-Z]")
    if(path MATCHES "^game/scenes/${island}(/shared)?$")
        list(FILTER headers EXCLUDE REGEX "Scene\\.h$")
    endif()

    set(includes "#include \"game/scenes/sceneRegistry.h\"\n")
    set(calls "")
    foreach(header ${headers})
        cmake_path(GET header STEM class)
        string(APPEND includes "#include \"${path}/${header}\"\n")
        string(APPEND calls "    game::registerIslandClass<game::${island}::${class}>(\"${package}.${class}\");\n")
    endforeach()
    string(MAKE_C_IDENTIFIER register_${path} function)
    set(generated ${PROJECT_BINARY_DIR}/generated/${function}.cpp)
    file(CONFIGURE OUTPUT ${generated} CONTENT "${includes}\nvoid ${function}() {\n${calls}}\n")
    set(${sources_variable} ${${sources_variable}} ${generated} PARENT_SCOPE)
    set_property(GLOBAL APPEND PROPERTY SCENE_REGISTRATIONS ${function})
endfunction()

# Generates game::registerScenes(), which calls the registrations of all folders, as the library `name`.
function(add_scene_registry name)
    get_property(functions GLOBAL PROPERTY SCENE_REGISTRATIONS)
    set(declarations "")
    set(calls "")
    foreach(function ${functions})
        string(APPEND declarations "void ${function}();\n")
        string(APPEND calls "    ${function}();\n")
    endforeach()
    set(generated ${PROJECT_BINARY_DIR}/generated/registerScenes.cpp)
    file(CONFIGURE OUTPUT ${generated} CONTENT "${declarations}\nnamespace game {\nvoid registerScenes() {\n${calls}}\n}\n")
    add_library(${name} OBJECT ${generated})
    target_link_libraries(${name} PUBLIC common)
endfunction()

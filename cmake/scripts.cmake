# Makes every script below `folder` a test (docs/testing.md). The folder is searched when ctest runs, so adding or
# editing a script needs no build.
function(add_script_tests folder program)
    set(generated ${PROJECT_BINARY_DIR}/generated/scriptTests.cmake)
    file(GENERATE OUTPUT ${generated} CONTENT "
set(folder \"${PROJECT_SOURCE_DIR}/${folder}\")
set(program \"$<TARGET_FILE:${program}>\")
set(pictures \"${PROJECT_BINARY_DIR}/pictures\")
include(\"${PROJECT_SOURCE_DIR}/cmake/scriptTests.cmake\")
")
    set_property(DIRECTORY APPEND PROPERTY TEST_INCLUDE_FILES ${generated})
endfunction()

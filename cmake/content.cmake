# The game's content: art clips are made from the SVG sources below `folder`, the other files are copied, and
# folders are kept. One run looks at all files and makes only what has changed; new files need no list. The islands
# named after the folder are packed too: the program installs them at its first start, and again when they change.
function(add_content folder)
    add_custom_target(content ALL
        COMMAND art ${folder} ${PROJECT_BINARY_DIR}/content
        COMMAND pack ${PROJECT_BINARY_DIR}/content ${ARGN}
        COMMAND check-content ${PROJECT_BINARY_DIR}/content ${folder}
        COMMENT "Content" VERBATIM)
    add_dependencies(game content)
endfunction()

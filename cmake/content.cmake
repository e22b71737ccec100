# The game's content: art clips are made from the SVG sources below `folder`, the other files are copied, and
# folders are kept. One run looks at all files and makes only what has changed; new files need no list.
function(add_content folder)
    add_custom_target(content
        COMMAND art ${folder} ${PROJECT_BINARY_DIR}/content
        COMMENT "Content" VERBATIM)
    add_dependencies(game content)
endfunction()

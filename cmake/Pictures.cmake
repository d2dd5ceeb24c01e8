# Draws the SVG files of pictures/ for each scale of the screen. Each folder is drawn again when one of its files has changed. The
# pictures are in pictures/SCALE, beside the programs.
set(scales 0.667 1 1.333 2)  # pixels for each unit of a canvas
pkg_check_modules(RSVG REQUIRED IMPORTED_TARGET librsvg-2.0)

file(GLOB sources CONFIGURE_DEPENDS tools/pictures/*.cpp)
program(draw_pictures SOURCES ${sources} engine/render/Picture.cpp LINK PNG::PNG PkgConfig::RSVG LEVEL 2)

# Some are drawn by people, and others by programs. A folder may have both.
set(drawings ${CMAKE_SOURCE_DIR}/content/pictures ${CMAKE_BINARY_DIR}/made/pictures)
file(GLOB_RECURSE all CONFIGURE_DEPENDS content/pictures/*.svg)
file(GLOB_RECURSE made ${CMAKE_BINARY_DIR}/made/pictures/*.svg)
list(APPEND all ${made})
list(TRANSFORM all REPLACE "^.*/(content|made)/pictures/(.*)/[^/]*$" "\\2" OUTPUT_VARIABLE folders)
list(REMOVE_DUPLICATES folders)
foreach(folder ${folders})
  set(files ${all})
  list(FILTER files INCLUDE REGEX "/(content|made)/pictures/${folder}/[^/]*$")
  string(MD5 names "${files}")  # part of the command, so that it also runs when a file was deleted
  string(REPLACE / - list ${folder})
  foreach(scale ${scales})
    set(out ${CMAKE_BINARY_DIR}/pictures/${scale})
    add_custom_command(OUTPUT ${out}/${list}.txt
                       COMMAND ${CMAKE_COMMAND} -E env DRAWINGS=${names} $<TARGET_FILE:draw_pictures>
                               ${folder} ${scale} ${out} ${drawings}
                       DEPENDS ${files} ${sources} COMMENT "Drawing ${folder} at ${scale}")
    list(APPEND lists ${out}/${list}.txt)
  endforeach()
endforeach()

file(GLOB old ${CMAKE_BINARY_DIR}/pictures/*/*.txt)  # lists of folders that don't exist any more
list(REMOVE_ITEM old ${lists})
if(old)
  file(REMOVE ${old})
endif()
made(drawn_pictures pictures ${lists})
add_dependencies(engine_render drawn_pictures)  # so that all programs that draw have them

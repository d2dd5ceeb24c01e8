# Draws the SVG files of content/pictures for each scale of the screen, folder by folder, when one of them has changed.
# They lie beside the programs, in pictures/SCALE.
set(scales 0.667 1 1.333 2)  # pixels for each unit of a canvas
pkg_check_modules(RSVG REQUIRED IMPORTED_TARGET librsvg-2.0)

file(GLOB sources CONFIGURE_DEPENDS tools/pictures/*.cpp)
program(draw_pictures SOURCES ${sources} engine/render/Picture.cpp LINK PNG::PNG PkgConfig::RSVG)
target_include_directories(draw_pictures PRIVATE ${CMAKE_SOURCE_DIR})
target_compile_options(draw_pictures PRIVATE -O2)  # all builds wait for it

file(GLOB_RECURSE all RELATIVE ${CMAKE_SOURCE_DIR}/content/pictures CONFIGURE_DEPENDS content/pictures/*.svg)
list(TRANSFORM all REPLACE "/[^/]*$" "" OUTPUT_VARIABLE folders)
list(REMOVE_DUPLICATES folders)
foreach(folder ${folders})
  set(drawings ${all})
  list(FILTER drawings INCLUDE REGEX "^${folder}/[^/]*$")
  string(MD5 names "${drawings}")  # part of the command, so that it also runs when a file has gone
  list(TRANSFORM drawings PREPEND ${CMAKE_SOURCE_DIR}/content/pictures/)
  string(REPLACE / - list ${folder})
  foreach(scale ${scales})
    set(out ${CMAKE_BINARY_DIR}/pictures/${scale})
    add_custom_command(OUTPUT ${out}/${list}.txt
                       COMMAND ${CMAKE_COMMAND} -E env DRAWINGS=${names} $<TARGET_FILE:draw_pictures>
                               ${CMAKE_SOURCE_DIR}/content/pictures ${folder} ${scale} ${out}
                       DEPENDS ${drawings} ${sources} COMMENT "Drawing ${folder} at ${scale}")
    list(APPEND lists ${out}/${list}.txt)
  endforeach()
endforeach()
file(GLOB old ${CMAKE_BINARY_DIR}/pictures/*/*.txt)  # of folders that have gone
list(REMOVE_ITEM old ${lists})
if(old)
  file(REMOVE ${old})
endif()
add_custom_target(drawn_pictures ALL DEPENDS ${lists})
add_dependencies(engine_render drawn_pictures)  # so that every program that draws has them

# Draws the SVG files of content/pictures for each scale of the screen, folder by folder, when one of them has changed.
# They lie beside the programs, in pictures/SCALE.
set(scales 0.667 1 1.333 2)  # pixels for each unit of a canvas
pkg_check_modules(RSVG REQUIRED IMPORTED_TARGET librsvg-2.0)

file(GLOB sources CONFIGURE_DEPENDS tools/pictures/*.cpp)
program(draw_pictures SOURCES ${sources} engine/render/Picture.cpp LINK PNG::PNG PkgConfig::RSVG LEVEL 2)

file(GLOB_RECURSE all RELATIVE ${CMAKE_SOURCE_DIR}/content/pictures CONFIGURE_DEPENDS content/pictures/*.svg)
list(TRANSFORM all REPLACE "/[^/]*$" "" OUTPUT_VARIABLE folders)
list(REMOVE_DUPLICATES folders)
function(draw_folder content folder drawings)
  string(MD5 names "${drawings}")  # part of the command, so that it also runs when a file has gone
  list(TRANSFORM drawings PREPEND ${content}/)
  string(REPLACE / - list ${folder})
  foreach(scale ${scales})
    set(out ${CMAKE_BINARY_DIR}/pictures/${scale})
    add_custom_command(OUTPUT ${out}/${list}.txt
                       COMMAND ${CMAKE_COMMAND} -E env DRAWINGS=${names} $<TARGET_FILE:draw_pictures>
                               ${content} ${folder} ${scale} ${out}
                       DEPENDS ${drawings} ${sources} COMMENT "Drawing ${folder} at ${scale}")
    list(APPEND lists ${out}/${list}.txt)
  endforeach()
  set(lists ${lists} PARENT_SCOPE)
endfunction()
foreach(folder ${folders})
  set(drawings ${all})
  list(FILTER drawings INCLUDE REGEX "^${folder}/[^/]*$")
  draw_folder(${CMAKE_SOURCE_DIR}/content/pictures ${folder} "${drawings}")
endforeach()

# In its effects a skill's picture is the drawing of its icon, two thirds as large and without the ground.
file(GLOB icons CONFIGURE_DEPENDS content/pictures/GameplayIcons/skills/*.svg)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${icons})
foreach(icon ${icons})
  file(READ ${icon} drawing)
  string(REGEX MATCH "SkillIcons/([0-9]+)" number "${drawing}")
  set(sign effects/signs/${CMAKE_MATCH_1}.svg)
  string(REGEX REPLACE " data-also=[^ \n>]*|<rect [^>]*url\\(#g\\)[^>]*>| clip-path=\"url\\(#r\\)\"" "" drawing "${drawing}")
  string(REPLACE "svg\" width=\"150\" height=\"150\"" "svg\" width=\"100\" height=\"100\" viewBox=\"0 0 150 150\"" drawing "${drawing}")
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/drawings/${sign} CONTENT "${drawing}" @ONLY)
  list(APPEND signs ${sign})
endforeach()
draw_folder(${CMAKE_BINARY_DIR}/drawings effects/signs "${signs}")

file(GLOB old ${CMAKE_BINARY_DIR}/pictures/*/*.txt)  # of folders that have gone
list(REMOVE_ITEM old ${lists})
if(old)
  file(REMOVE ${old})
endif()
made(drawn_pictures pictures ${lists})
add_dependencies(engine_render drawn_pictures)  # so that every program that draws has them

# Makes the meshes of the content's `sculpture` texts. Each is made again when it has changed. They are in meshes/, beside the
# programs.
module(tools/sculptures USES engine/render LEVEL 3)
program(make_sculpture SOURCES tools/sculptures/main.cpp LINK tools_sculptures)

file(GLOB sources CONFIGURE_DEPENDS tools/sculptures/*.cpp)
list(FILTER sources EXCLUDE REGEX "_test\\.cpp$")
list(APPEND sources ${CMAKE_SOURCE_DIR}/engine/render/world/MeshFile.cpp ${CMAKE_SOURCE_DIR}/engine/render/world/Mesh.h)
file(GLOB_RECURSE sculptures RELATIVE ${CMAKE_SOURCE_DIR}/content CONFIGURE_DEPENDS content/*.sculpture)
foreach(sculpture ${sculptures})
  string(REPLACE .sculpture "" address ${sculpture})
  string(REPLACE / - name ${address})
  get_filename_component(folder ${sculpture} DIRECTORY)
  file(GLOB shapes CONFIGURE_DEPENDS content/${folder}/shapes/*.shape)
  set(list ${CMAKE_BINARY_DIR}/meshes/${name}.txt)
  add_custom_command(OUTPUT ${list}
                     COMMAND make_sculpture ${CMAKE_SOURCE_DIR}/content/${sculpture} ${address} ${CMAKE_BINARY_DIR}/meshes
                     DEPENDS ${CMAKE_SOURCE_DIR}/content/${sculpture} ${shapes} ${sources} COMMENT "Sculpting ${address}")
  list(APPEND mesh_lists ${list})
endforeach()
file(GLOB old ${CMAKE_BINARY_DIR}/meshes/*.txt)  # lists of texts that don't exist any more
list(REMOVE_ITEM old ${mesh_lists})
if(old)
  file(REMOVE ${old})
endif()
made(made_meshes meshes ${mesh_lists})
add_dependencies(game_base made_meshes)  # so that all programs of the game have them

# Pictures for lists: everything that trainers can wear, and all monsters. They are in thumbnails/.
program(draw_thumbnails SOURCES tools/thumbnails/DrawThumbnails.cpp tools/thumbnails/Studio.cpp tools/cpp/Draw.cpp LINK game_figures)
program(draw_monsters SOURCES tools/thumbnails/DrawMonsters.cpp tools/thumbnails/Studio.cpp tools/cpp/Draw.cpp LINK game_figures)
set(thumbnails ${CMAKE_BINARY_DIR}/thumbnails/trainers.txt)
add_custom_command(OUTPUT ${thumbnails} COMMAND draw_thumbnails ${CMAKE_BINARY_DIR}/thumbnails
                   DEPENDS ${mesh_lists} ${CMAKE_BINARY_DIR}/pictures/1/trainers.txt
                           tools/thumbnails/DrawThumbnails.cpp tools/thumbnails/Studio.cpp
                           content/data/ItemDatabase.json content/trainers/trainers.style content/shaders/drawn.shader
                   WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Drawing what trainers wear")
set(monsters ${lists})
list(FILTER monsters INCLUDE REGEX "/1/monsters-")
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/thumbnails/monsters.txt COMMAND draw_monsters ${CMAKE_BINARY_DIR}/thumbnails
                   DEPENDS ${monsters} ${CMAKE_BINARY_DIR}/made/data/skins/base.json
                           tools/thumbnails/DrawMonsters.cpp tools/thumbnails/Studio.cpp content/shaders/monster_v2.shader
                   WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Drawing monsters in their skins")
made(drawn_thumbnails thumbnails ${thumbnails} ${CMAKE_BINARY_DIR}/thumbnails/monsters.txt)
# Portraits of the bots, for the local world. They are in faces/.
program(draw_faces SOURCES tools/faces/DrawFaces.cpp tools/cpp/Draw.cpp LINK localworld game_figures)
set(faces ${CMAKE_BINARY_DIR}/faces/done.txt)
add_custom_command(OUTPUT ${faces} COMMAND draw_faces ${CMAKE_BINARY_DIR}/faces
                   DEPENDS ${thumbnails} tools/faces/DrawFaces.cpp localworld/title/Bots.json localworld/backend/LocalBots.cpp
                   WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Drawing the game's own players")
made(drawn_faces faces ${faces})
add_dependencies(vornhelm-world drawn_faces)

foreach(viewer vornhelm gallery game_app_test)
  add_dependencies(${viewer} drawn_thumbnails)
endforeach()

# Plays the scores of content/sounds, each when it has changed. The sounds lie beside the programs, in sounds/.
file(GLOB sources CONFIGURE_DEPENDS tools/sounds/*.cpp)
program(make_sounds SOURCES ${sources} LINK engine_objects PkgConfig::SNDFILE)
target_include_directories(make_sounds PRIVATE ${CMAKE_SOURCE_DIR})
target_compile_options(make_sounds PRIVATE -O2)

set(voices ${CMAKE_SOURCE_DIR}/content/sounds/all.voices)
file(GLOB scores CONFIGURE_DEPENDS content/sounds/*.score)
foreach(score ${scores})
  get_filename_component(name ${score} NAME_WE)
  set(list ${CMAKE_BINARY_DIR}/sounds/${name}.txt)
  add_custom_command(OUTPUT ${list} COMMAND make_sounds ${score} ${voices} ${CMAKE_BINARY_DIR}/sounds
                     DEPENDS ${score} ${voices} ${sources} COMMENT "Playing ${name}")
  list(APPEND sound_lists ${list})
endforeach()
add_custom_target(made_sounds ALL DEPENDS ${sound_lists})
foreach(listener vornhelm gallery game_base_test game_ui_framework_test)
  add_dependencies(${listener} made_sounds)
endforeach()

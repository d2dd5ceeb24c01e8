# Everything in the content that programs draw or write: monsters, places, faces… It is in made/, beside the programs, while
# content/ has what people write. CMake itself makes it when one of these programs has changed, as only then it knows which
# pictures must be drawn.
if(MADE_IN)
  made(made_content made)
else()
  file(GLOB_RECURSE makers CONFIGURE_DEPENDS tools/creatures/*.py tools/figures/*.py tools/arenas/*.py tools/pictures/*.py
       content/pictures/GameplayIcons/skills/*.svg)
  list(APPEND makers ${CMAKE_SOURCE_DIR}/tools/make-content ${CMAKE_SOURCE_DIR}/content/monsters/looks.json
       ${CMAKE_SOURCE_DIR}/content/tables/monstersDefs.csv)
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${makers})
  set(sums "")
  foreach(maker ${makers})
    file(MD5 ${maker} sum)
    string(APPEND sums "${sum} ${maker}\n")
  endforeach()
  set(last "")
  if(EXISTS ${CMAKE_BINARY_DIR}/made.txt)
    file(READ ${CMAKE_BINARY_DIR}/made.txt last)
  endif()
  if(NOT sums STREQUAL last)
    execute_process(COMMAND tools/make-content ${CMAKE_BINARY_DIR}/made WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMAND_ERROR_IS_FATAL ANY)
    file(WRITE ${CMAKE_BINARY_DIR}/made.txt "${sums}")
  endif()
endif()

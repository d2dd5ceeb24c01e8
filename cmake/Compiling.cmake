# How sources are compiled fast: shared headers are read once for many of them, standard headers once for all.

# Sources that are being worked on, as tools/build lists them: alone they are compiled faster than with their neighbours.
set(edited_list ${CMAKE_BINARY_DIR}/edited.txt)
if(NOT EXISTS ${edited_list})
  file(TOUCH ${edited_list})
endif()
file(STRINGS ${edited_list} edited)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${edited_list})

# batches(OUT source…): files that include the sources, some 25 each. Names decide where a batch ends, so that a new source changes
# only its own; and batches don't know the folder of the project, so that the compiler's cache serves all its copies.
function(batches out)
  set(size 0)
  foreach(source ${ARGN})
    cmake_path(ABSOLUTE_PATH source)
    file(RELATIVE_PATH path ${CMAKE_SOURCE_DIR} ${source})
    string(MD5 hash ${path})
    if(size EQUAL 0 OR size GREATER 39 OR (size GREATER 21 AND hash MATCHES "^[0-3]"))
      set(batch ${CMAKE_BINARY_DIR}/batches/${path})
      set(size 0)
    endif()
    math(EXPR size "${size} + 1")
    get_source_file_property(alone ${source} SKIP_UNITY_BUILD_INCLUSION)
    if(alone OR path IN_LIST edited)
      list(APPEND files ${source})
    else()
      list(APPEND files ${batch})
      set(${batch} "${${batch}}#include \"${path}\"\n")
    endif()
  endforeach()
  list(REMOVE_DUPLICATES files)
  foreach(file ${files})
    if(DEFINED ${file})
      file(CONFIGURE OUTPUT ${file} CONTENT "${${file}}")
    endif()
  endforeach()
  set(${out} ${files} PARENT_SCOPE)
endfunction()

# For daily work clang reads tools/cpp/Standard.h precompiled, from the folder in which it runs.
if(CMAKE_CXX_COMPILER_ID STREQUAL Clang AND NOT FUZZ)
  set(CMAKE_CXX_COMPILE_OPTIONS_PIE -fPIC)  # programs and libraries share it
  separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS_DEBUG}")
  get_directory_property(options COMPILE_OPTIONS)
  foreach(level 0 1)
    set(made ${CMAKE_BINARY_DIR}/standard${level}.pch)
    add_custom_command(OUTPUT ${made} DEPFILE ${made}.d
                       COMMAND ${CMAKE_CXX_COMPILER} -std=c++20 -fPIC ${flags} ${options} -O${level} -DFMT_SHARED -x c++-header
                               ${CMAKE_SOURCE_DIR}/tools/cpp/Standard.h -o ${made} -MD -MF ${made}.d -fpch-instantiate-templates
                       COMMAND ${CMAKE_COMMAND} -E sha256sum tools/cpp/Standard.h > ${made}.sum  # for the compiler's cache
                       WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Reading standard headers")
    list(APPEND precompiled ${made})
  endforeach()
endif()
add_custom_target(precompiled DEPENDS ${precompiled})

# compile(TARGET LEVEL): how all our code is compiled; each source begins with tools/cpp/Standard.h.
# LEVEL is that of daily work: 0 is compiled in half the time, 1 runs three times as fast. From 2 on it's that of all builds.
function(compile target level)
  if(NOT level)
    set(level 0)
  endif()
  target_compile_options(${target} PRIVATE ${WARNINGS})
  if(precompiled AND level LESS 2)
    target_compile_options(${target} PRIVATE -O${level} "SHELL:-include-pch standard${level}.pch")
    add_dependencies(${target} precompiled)
    return()
  endif()
  target_compile_options(${target} PRIVATE "SHELL:-include ${CMAKE_SOURCE_DIR}/tools/cpp/Standard.h")
  if(level GREATER 1)
    target_compile_options(${target} PRIVATE -O${level})
  endif()
endfunction()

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

# For daily work headers are read precompiled, from the folder in which the compiler runs: tools/cpp/Standard.h, or what
# a module that they use has chosen with precompile().
option(PRECOMPILED "daily work: headers precompiled, and code hardly optimised" OFF)
if(PRECOMPILED)
  set(CMAKE_CXX_COMPILE_OPTIONS_PIE -fPIC)  # programs and libraries share it
endif()

# precompile(NAME [MODULE]): tools/cpp/NAME.h is read once for all; with a module for that one, and for whatever uses it.
function(precompile name)
  if(PRECOMPILED)
    set(made ${CMAKE_BINARY_DIR}/${name}.pch)
    separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS_DEBUG}")
    get_directory_property(options COMPILE_OPTIONS)
    add_custom_command(OUTPUT ${made} DEPFILE ${made}.d
                       COMMAND ${CMAKE_CXX_COMPILER} -std=c++20 -fPIC ${flags} ${options} -DFMT_SHARED -I${CMAKE_SOURCE_DIR} -x c++-header
                               ${CMAKE_SOURCE_DIR}/tools/cpp/${name}.h -o ${made} -MD -MF ${made}.d -fpch-instantiate-templates
                       COMMAND ${CMAKE_COMMAND} -E sha256sum tools/cpp/${name}.h > ${made}.sum  # for the compiler's cache
                       WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Reading ${name} headers")
    set(made_headers ${made})
  endif()
  add_custom_target(${name}_headers DEPENDS ${made_headers})
  if(ARGN)
    set_target_properties(${ARGN} PROPERTIES HEADERS ${name} INTERFACE_HEADERS ${name} COMPATIBLE_INTERFACE_STRING HEADERS)
    add_dependencies(${ARGN} ${name}_headers)
  endif()
endfunction()
precompile(Standard)

# compile(TARGET LEVEL): how all our code is compiled; each source begins with tools/cpp/Standard.h.
# LEVEL is that of daily work: 0 is compiled in half the time, 1 runs three times as fast. From 2 on it's that of all builds.
function(compile target level)
  if(NOT level)
    set(level 0)
  endif()
  target_compile_options(${target} PRIVATE ${WARNINGS})
  if(PRECOMPILED AND level LESS 2)
    set(headers $<TARGET_PROPERTY:HEADERS>)
    target_compile_options(${target} PRIVATE -O${level} "SHELL:-include-pch $<IF:$<BOOL:${headers}>,${headers},Standard>.pch"
                           "SHELL:-Xclang -fno-validate-pch")  # or each level would need its own
    add_dependencies(${target} Standard_headers)
    return()
  endif()
  target_compile_options(${target} PRIVATE "SHELL:-include ${CMAKE_SOURCE_DIR}/tools/cpp/Standard.h")
  if(level GREATER 1)
    target_compile_options(${target} PRIVATE -O${level})
  endif()
endfunction()

# Makes compiling fast: shared headers are read once for many sources, and standard headers once for all.

# The sources that are being worked on, as listed by tools/build. Compiling them alone is faster than with others.
set(edited_list ${CMAKE_BINARY_DIR}/edited.txt)
if(NOT EXISTS ${edited_list})
  file(TOUCH ${edited_list})
endif()
file(STRINGS ${edited_list} edited)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${edited_list})

# batches(OUT source…): makes files that include about 25 sources each. The names of the sources decide where a batch ends, so
# that a new one changes only its own batch. Batches don't name the project's folder, so all its copies can share the compiler's
# cache.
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

# For daily work, headers are precompiled: tools/cpp/Standard.h, or what a module has chosen with precompile(). Compilers run in
# the folder that has them.
option(PRECOMPILED "daily work: headers precompiled, and code hardly optimised" OFF)
if(PRECOMPILED)
  set(CMAKE_CXX_COMPILE_OPTIONS_PIE -fPIC)  # so that programs and libraries can share the precompiled headers
endif()

# precompile(NAME [MODULE]): reads tools/cpp/NAME.h once for all sources. With a module, it is for that one and for all that use
# it.
function(precompile name)
  if(PRECOMPILED)
    set(made ${CMAKE_BINARY_DIR}/${name}.pch)
    separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS_DEBUG}")
    get_directory_property(options COMPILE_OPTIONS)
    add_custom_command(OUTPUT ${made} DEPFILE ${made}.d
                       COMMAND ${CMAKE_COMMAND} -E touch ${made}.begun
                       COMMAND ${CMAKE_CXX_COMPILER} -std=c++20 -fPIC ${flags} ${options} -DFMT_SHARED -I${CMAKE_SOURCE_DIR} -x c++-header
                               ${CMAKE_SOURCE_DIR}/tools/cpp/${name}.h -o ${made} -MD -MF ${made}.d -fpch-instantiate-templates
                       COMMAND ${CMAKE_COMMAND} -E sha256sum tools/cpp/${name}.h > ${made}.sum  # lets the compiler's cache notice changes
                       COMMAND touch -r ${made}.begun ${made}  # whoever edits a header meanwhile gets it read again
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

# compile(TARGET LEVEL): sets how a target is compiled. Each source begins with tools/cpp/Standard.h. LEVEL is the optimisation in
# daily work: with 0 compiling takes half the time, with 1 programs run three times as fast, and from 2 on it also counts for all
# other builds.
function(compile target level)
  if(NOT level)
    set(level 0)
  endif()
  target_compile_options(${target} PRIVATE ${WARNINGS})
  if(PRECOMPILED AND level LESS 2)
    set(headers $<TARGET_PROPERTY:HEADERS>)
    target_compile_options(${target} PRIVATE -O${level} "SHELL:-include-pch $<IF:$<BOOL:${headers}>,${headers},Standard>.pch"
                           "SHELL:-Xclang -fno-validate-pch")  # otherwise each level would need its own precompiled headers
    add_dependencies(${target} Standard_headers)
    return()
  endif()
  target_compile_options(${target} PRIVATE "SHELL:-include ${CMAKE_SOURCE_DIR}/tools/cpp/Standard.h")
  if(level GREATER 1)
    target_compile_options(${target} PRIVATE -O${level})
  endif()
endfunction()

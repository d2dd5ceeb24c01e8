file(WRITE ${CMAKE_BINARY_DIR}/modules.txt "")  # tools/check-includes reads this

# module(PATH [USES module…] [TESTS module…] [LINK library…] [SHARES number] [LEVEL number])
# One folder, one library of all its sources; *_test.cpp beside them are its test program, which may also use TESTS.
# With SHARES these are run in so many shares side by side. For LEVEL see compile().
# *_sample.cpp are what its screens show in the gallery and in tests. NAME_samples has them with those of all that it uses;
# the players' client has none.
# A folder without sources yet is an empty library that passes on what it uses.
function(module path)
  cmake_parse_arguments(PARSE_ARGV 1 ARG "" "SHARES;LEVEL" "USES;TESTS;LINK")
  string(REGEX REPLACE "[/-]" "_" name ${path})
  string(REGEX REPLACE "[/-]" "_" uses "${ARG_USES}")
  string(REGEX REPLACE "[/-]" "_" test_uses "${ARG_TESTS}")
  file(APPEND ${CMAKE_BINARY_DIR}/modules.txt "${path};${ARG_USES}\n${path}_test;${path};${ARG_TESTS}\n")
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${path}/*.cpp)
  set(tests ${sources})
  set(fuzzers ${sources})
  set(samples ${sources})
  list(FILTER tests INCLUDE REGEX "_test\\.cpp$")
  list(FILTER fuzzers INCLUDE REGEX "_fuzz\\.cpp$")
  list(FILTER samples INCLUDE REGEX "_sample\\.cpp$")
  list(FILTER sources EXCLUDE REGEX "(_test|_fuzz|/main)\\.cpp$")
  if(BUILD_SHARED_LIBS)
    set(samples "")  # they are compiled with the rest, as that is faster, and players never get these libraries
  else()
    list(FILTER sources EXCLUDE REGEX "_sample\\.cpp$")
  endif()

  if(sources)
    batches(sources ${sources})
    add_library(${name} ${sources})
    compile(${name} "${ARG_LEVEL}")
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} PUBLIC ${uses} ${ARG_LINK} Threads::Threads)
    if(PRECOMPILED AND path MATCHES "^engine/")  # otherwise a program compiled with LEVEL 0 would replace its templates of LEVEL 1
      target_link_options(${name} PRIVATE -Wl,-Bsymbolic-functions)
    endif()
  else()
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE ${uses} ${ARG_LINK})
  endif()
  samples(${name} "${uses}" "${samples}")

  foreach(fuzzer ${fuzzers})
    fuzzer(${fuzzer} ${name})
  endforeach()
  if(tests)
    program(${name}_test SOURCES ${tests} LINK ${name} ${name}_samples ${test_uses} engine_testing)
    if(ARG_SHARES)
      test_program(${name} ${name}_test SHARES ${ARG_SHARES})
    else()
      test_program(${name} ${name}_test)
    endif()
  endif()
endfunction()

function(samples name uses sources)
  add_library(${name}_samples INTERFACE)
  foreach(use ${uses})
    target_link_libraries(${name}_samples INTERFACE ${use}_samples)
  endforeach()
  if(sources)  # an object library, as nothing names the things that these register
    batches(sources ${sources})
    add_library(${name}_sample_objects OBJECT ${sources})
    compile(${name}_sample_objects 0)
    target_link_libraries(${name}_sample_objects PRIVATE ${name})
    target_sources(${name}_samples INTERFACE $<TARGET_OBJECTS:${name}_sample_objects>)
  endif()
endfunction()

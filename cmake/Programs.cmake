# Unity builds include sources. So the compiler would warn that unnamed namespaces are in headers.
set(WARNINGS -Wall -Wextra -Werror -Wno-mismatched-tags
    -Wno-deprecated-declarations)  # the standard library uses deprecated things itself
if(FUZZ)
  set(WARNINGS -w)  # warnings were already seen in daily work
endif()

# program(NAME SOURCES source… LINK library… [LEVEL number])
function(program name)
  cmake_parse_arguments(PARSE_ARGV 1 ARG "" "LEVEL" "SOURCES;LINK")
  batches(sources ${ARG_SOURCES} tools/cpp/KeepLibraries.cpp)
  add_executable(${name} ${sources})
  target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR})
  compile(${name} "${ARG_LEVEL}")
  target_link_libraries(${name} PRIVATE ${ARG_LINK})
endfunction()

# made(TARGET FOLDER file…): files that the project makes for its programs, in a folder beside them. If a preset has MADE_IN, they
# come from that build, which must run first.
function(made target folder)
  if(NOT MADE_IN)
    add_custom_target(${target} ALL DEPENDS ${ARGN})
    return()
  endif()
  add_custom_target(${target})
  if(NOT IS_SYMLINK ${CMAKE_BINARY_DIR}/${folder})
    file(REMOVE_RECURSE ${CMAKE_BINARY_DIR}/${folder})
    file(CREATE_LINK ${MADE_IN}/${folder} ${CMAKE_BINARY_DIR}/${folder} SYMBOLIC)
  endif()
endfunction()

# test_program(NAME PROGRAM argument…): a test for `ctest`. `ctest -C All` also runs it as built by the asan preset. With SHARES
# instead of arguments, its tests are divided among so many runs at the same time. Tests whose names begin with LONG_ only run
# with -C All.
set(short_tests "GTEST_FILTER=-*LONG_*")
# Graphics drivers don't free all their memory. leaks.txt lists the leaks that aren't ours.
set(sanitizers "LSAN_OPTIONS=suppressions=${CMAKE_SOURCE_DIR}/tools/cpp/leaks.txt:print_suppressions=0")
function(test_program name program)
  if(ARGC GREATER 2 AND "${ARGV2}" STREQUAL SHARES)
    math(EXPR last "${ARGV3} - 1")
    foreach(share RANGE ${last})
      test_program(${name}_${share} ${program})
      set(dealt "GTEST_TOTAL_SHARDS=${ARGV3};GTEST_SHARD_INDEX=${share}")
      set_tests_properties(${name}_${share} PROPERTIES COST 100 ENVIRONMENT "${dealt};${short_tests}")  # the longest tests begin first
      set_tests_properties(${name}_${share}_asan PROPERTIES COST 100 ENVIRONMENT "${dealt};${sanitizers}")
    endforeach()
    return()
  endif()
  add_test(NAME ${name} COMMAND ${program} ${ARGN} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  add_test(NAME ${name}_asan COMMAND ${CMAKE_SOURCE_DIR}/build/asan/${program} ${ARGN}
           CONFIGURATIONS All WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  set_tests_properties(${name} ${name}_asan PROPERTIES RESOURCE_LOCK ${name})
  set_tests_properties(${name} PROPERTIES ENVIRONMENT "${short_tests}")
  set_tests_properties(${name}_asan PROPERTIES ENVIRONMENT "${sanitizers}")
endfunction()

# Name_fuzz.cpp is a test that gives a reader the files in Name_fuzz.seeds. In the fuzz preset the same program also makes up new
# ones: tools/fuzz runs it.
function(fuzzer source module)
  get_filename_component(name ${source} NAME_WE)
  program(${name} SOURCES ${source} ${CMAKE_SOURCE_DIR}/tools/cpp/Fuzz.cpp LINK ${module})
  if(FUZZ)
    target_compile_definitions(${name} PRIVATE FUZZ)
    target_link_options(${name} PRIVATE -fsanitize=fuzzer)
  else()
    string(REPLACE .cpp .seeds seeds ${source})
    test_program(${name} ${name} ${seeds})
  endif()
endfunction()

# benchmark(NAME USES module…): the program of bench/NAME_bench.cpp; tools/bench runs it.
add_custom_target(bench)
function(benchmark name)
  cmake_parse_arguments(PARSE_ARGV 1 ARG "" "" "USES")
  string(REGEX REPLACE "[/-]" "_" uses "${ARG_USES}")
  list(TRANSFORM uses APPEND _samples OUTPUT_VARIABLE samples)
  program(${name}_bench SOURCES bench/${name}_bench.cpp tools/cpp/Bench.cpp LINK ${uses} ${samples} benchmark::benchmark)
  set_target_properties(${name}_bench PROPERTIES EXCLUDE_FROM_ALL ON)
  add_dependencies(bench ${name}_bench)
endfunction()

# check(NAME command…): a check that only `ctest -C All` runs. It runs alone, as it uses all cores itself.
function(check name)
  add_test(NAME ${name} COMMAND ${ARGN} CONFIGURATIONS All WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  set_tests_properties(${name} PROPERTIES RUN_SERIAL ON)
endfunction()

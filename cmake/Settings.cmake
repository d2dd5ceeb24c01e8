set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_POSITION_INDEPENDENT_CODE ON)
option(BUILD_SHARED_LIBS "one shared library a module: links fast" ON)

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
      CCACHE_DEPEND=1  # a source that isn't in the cache is read once, and not twice
      CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()
add_compile_options(-ffile-prefix-map=${CMAKE_SOURCE_DIR}/=)  # messages and the cache name files from the project's folder on
add_compile_options(-ffp-contract=off)  # so that floats are rounded alike on all machines: whole numbers follow from them
add_link_options(-fuse-ld=mold)
set(CMAKE_LINK_DEPENDS_NO_SHARED ON)  # when a library changes, the programs that use it needn't be linked again

foreach(package Threads fmt spdlog ZLIB OpenSSL glm SDL2 PNG Freetype OpenAL CURL GTest benchmark PkgConfig)
  find_package(${package} REQUIRED)
endforeach()
find_package(ICU REQUIRED COMPONENTS uc i18n)
find_package(Boost 1.81 REQUIRED COMPONENTS json)
pkg_check_modules(GLES REQUIRED IMPORTED_TARGET glesv2 egl)
pkg_check_modules(HARFBUZZ REQUIRED IMPORTED_TARGET harfbuzz)
pkg_check_modules(ENET REQUIRED IMPORTED_TARGET libenet)
pkg_check_modules(SNDFILE REQUIRED IMPORTED_TARGET sndfile)
enable_testing()

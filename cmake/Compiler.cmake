# What every target is compiled and linked with.
option(AMBERVINE_SANITIZE "Build with address and undefined-behaviour sanitizers" OFF)

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_CXX_FLAGS_DEBUG "-O1 -g1")
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -g1 -DNDEBUG")

# A newer compiler may warn of more, which must keep nobody from playing.
add_compile_options(-Wall -Wextra $<$<CONFIG:Debug>:-Werror> -Wno-missing-field-initializers
                    -fno-math-errno)
if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
  # While it optimises, GCC warns of faults in sound code. The sanitizers find the real ones.
  add_compile_options(-Wno-use-after-free -Wno-stringop-overflow -Wno-stringop-overread
                      -Wno-array-bounds -Wno-restrict -Wno-maybe-uninitialized
                      -Wno-free-nonheap-object)
  # Files that are compiled together are included by another, where this takes them for headers.
  add_compile_options(-Wno-subobject-linkage)
endif()
add_compile_definitions(GLM_FORCE_XYZW_ONLY)

if(AMBERVINE_SANITIZE)
  # The four checks left out triple the build time and find next to nothing that the others miss.
  add_compile_options(-fsanitize=address,undefined -fno-sanitize=null,alignment,vptr,object-size
                      -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

find_program(CCACHE ccache)
if(CCACHE)  # paths are taken relative to the sources, so that several work trees share one cache
  set(CMAKE_CXX_COMPILER_LAUNCHER env
      CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
      ${CCACHE})
  add_compile_options(-fpch-preprocess)
endif()

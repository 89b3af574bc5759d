# ambervine_module(NAME [STANDS_ON MODULE...] [WITH MODULE...] [LIBRARIES LIBRARY...] [TEST_LIBRARIES LIBRARY...])
#
# Makes of src/NAME the library NAME, of tests/NAME the test program NAME_test, and of
# benchmarks/NAME the program NAME_benchmark, each where the folder has files.
# Include paths start at src/: #include "engine/base/log.h".
# Two modules that use each other name one another in WITH.
function(ambervine_module name)
  cmake_parse_arguments(ARG "" "" "STANDS_ON;WITH;LIBRARIES;TEST_LIBRARIES" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS src/${name}/*.cpp)
  file(GLOB_RECURSE test_sources CONFIGURE_DEPENDS tests/${name}/*.cpp)
  file(GLOB_RECURSE benchmark_sources CONFIGURE_DEPENDS benchmarks/${name}/*.cpp)

  # An object library keeps the files that register themselves; its users need those of the modules
  # below it too.
  set(all ${name} ${ARG_WITH})
  foreach(below ${ARG_STANDS_ON})
    get_property(more GLOBAL PROPERTY ambervine_${below}_all)
    list(APPEND all ${more})
  endforeach()
  list(REMOVE_DUPLICATES all)
  set_property(GLOBAL PROPERTY ambervine_${name}_all ${all})

  if(NOT sources)  # headers only, so far
    add_library(${name} INTERFACE)
    return()
  endif()
  add_library(${name} OBJECT ${sources})
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/cmake)
  target_link_libraries(${name} PUBLIC ${ARG_STANDS_ON} ${ARG_LIBRARIES})
  target_precompile_headers(${name} PRIVATE <precompiled.h>)

  if(test_sources)
    ambervine_program(${name}_test MODULES ${all} SOURCES ${test_sources})
    target_include_directories(${name}_test PRIVATE ${CMAKE_SOURCE_DIR}/tests)
    target_link_libraries(${name}_test PRIVATE GTest::gmock GTest::gtest GTest::gtest_main ${ARG_TEST_LIBRARIES})
    target_precompile_headers(${name}_test PRIVATE <precompiled_test.h>)
    add_test(NAME ${name} COMMAND ${name}_test --gtest_brief=1)
    set_tests_properties(${name} PROPERTIES
      TIMEOUT 600 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
      ENVIRONMENT "SDL_VIDEODRIVER=dummy;SDL_AUDIODRIVER=dummy;LC_ALL=C")
  endif()

  if(benchmark_sources)
    ambervine_program(${name}_benchmark MODULES ${all} SOURCES ${benchmark_sources})
    target_include_directories(${name}_benchmark PRIVATE ${CMAKE_SOURCE_DIR}/benchmarks)
    target_link_libraries(${name}_benchmark PRIVATE benchmark::benchmark_main)
  endif()
endfunction()

# ambervine_program(NAME MODULES MODULE... SOURCES FILE...): a program with all objects of its modules.
function(ambervine_program name)
  cmake_parse_arguments(ARG "" "" "MODULES;SOURCES" ${ARGN})
  add_executable(${name} ${ARG_SOURCES} ${CMAKE_SOURCE_DIR}/cmake/leaks.cpp)
  target_link_libraries(${name} PRIVATE ${ARG_MODULES})
endfunction()

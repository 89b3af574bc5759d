# ambervine_floor(NAME FOLDERS FOLDER... [LIBRARIES LIBRARY...] [TEST_LIBRARIES LIBRARY...]
#                 [TEST_PARTS NUMBER])
#
# A floor of the house: its folders may use each other's interfaces and everything on the floors that
# were made before; tests/floors checks it. Each folder of src/ becomes a library, of tests/ the test
# program FOLDER_test, and of benchmarks/ the program FOLDER_benchmark. The programs get everything up
# to their floor. Include paths start at src/: #include "engine/base/log.h".
# Tests that take long run side by side in so many parts.
#
# The files of one subfolder are compiled together, which saves most of the time that standard headers
# take. So names in anonymous namespaces differ within a subfolder.
function(ambervine_batch target)
  get_target_property(sources ${target} SOURCES)
  foreach(source ${sources})
    get_filename_component(folder ${source} DIRECTORY)
    file(RELATIVE_PATH folder ${CMAKE_SOURCE_DIR} ${folder})
    set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${folder})
  endforeach()
  set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
endfunction()

function(ambervine_floor floor)
  cmake_parse_arguments(ARG "" "TEST_PARTS" "FOLDERS;LIBRARIES;TEST_LIBRARIES" ${ARGN})
  if(NOT ARG_TEST_PARTS)
    set(ARG_TEST_PARTS 1)
  endif()
  get_property(house GLOBAL PROPERTY ambervine_house)
  get_property(floors GLOBAL PROPERTY ambervine_floors)
  string(REPLACE ";" "," folders "${ARG_FOLDERS}")
  set_property(GLOBAL PROPERTY ambervine_floors ${floors} ${folders})

  set(below ${house})
  foreach(folder ${ARG_FOLDERS})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS src/${folder}/*.cpp)
    if(NOT sources)
      continue()
    endif()
    # An object library keeps the files that register themselves.
    add_library(${folder} OBJECT ${sources})
    target_include_directories(${folder} PUBLIC ${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR}/cmake)
    target_link_libraries(${folder} PUBLIC ${below} ${ARG_LIBRARIES})
    if(folder STREQUAL engine)  # whose precompiled header serves them all
      target_precompile_headers(engine PRIVATE <precompiled.h>)
      add_library(leaks OBJECT ${CMAKE_SOURCE_DIR}/cmake/leaks.cpp)
      add_library(test_base OBJECT ${CMAKE_SOURCE_DIR}/cmake/test_base.cpp)
      target_link_libraries(test_base PUBLIC engine GTest::gmock GTest::gtest GTest::gtest_main)
      target_precompile_headers(test_base PRIVATE <precompiled_test.h>)
    else()
      target_precompile_headers(${folder} REUSE_FROM engine)
    endif()
    ambervine_batch(${folder})
    list(APPEND house ${folder})
  endforeach()
  set_property(GLOBAL PROPERTY ambervine_house ${house})

  foreach(folder ${ARG_FOLDERS})
    file(GLOB_RECURSE test_sources CONFIGURE_DEPENDS tests/${folder}/*.cpp)
    if(test_sources)
      ambervine_program(${folder}_test ${test_sources})
      target_include_directories(${folder}_test PRIVATE ${CMAKE_SOURCE_DIR}/tests)
      target_link_libraries(${folder}_test PRIVATE test_base ${ARG_TEST_LIBRARIES})
      target_precompile_headers(${folder}_test REUSE_FROM test_base)
      foreach(part RANGE 1 ${ARG_TEST_PARTS})
        math(EXPR index "${part} - 1")
        add_test(NAME ${folder}.${part} COMMAND ${folder}_test --gtest_brief=1)
        set_tests_properties(${folder}.${part} PROPERTIES
          TIMEOUT 600 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
          ENVIRONMENT "SDL_VIDEODRIVER=dummy;SDL_AUDIODRIVER=dummy;LC_ALL=C.UTF-8;LANGUAGE=;\
GTEST_TOTAL_SHARDS=${ARG_TEST_PARTS};GTEST_SHARD_INDEX=${index}")
      endforeach()
    endif()
    file(GLOB_RECURSE benchmark_sources CONFIGURE_DEPENDS benchmarks/${folder}/*.cpp)
    if(benchmark_sources)
      ambervine_program(${folder}_benchmark ${benchmark_sources})
      target_include_directories(${folder}_benchmark PRIVATE ${CMAKE_SOURCE_DIR}/benchmarks)
      target_link_libraries(${folder}_benchmark PRIVATE benchmark::benchmark_main)
    endif()
  endforeach()
endfunction()

# ambervine_program(NAME FILE...): a program with all folders of the floors made so far.
function(ambervine_program name)
  get_property(house GLOBAL PROPERTY ambervine_house)
  add_executable(${name} ${ARGN})
  target_link_libraries(${name} PRIVATE ${house} leaks)
  # Stack traces name functions, which takes 5 MB. For others, `addr2line -Cfe` tells the names.
  target_link_options(${name} PRIVATE $<$<CONFIG:Debug>:-rdynamic>)
endfunction()

# A test that names each include of a higher floor.
function(ambervine_check_floors)
  get_property(floors GLOBAL PROPERTY ambervine_floors)
  add_test(NAME floors COMMAND tools/check-floors ${floors} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
endfunction()

# Builds the test programs of each folder in tools/layers.
#
#   tests/FOLDER/*.cpp            unit tests, in a single program
#   tests/FOLDER/threads/*.cpp    tests that also run under ThreadSanitizer (label "threads")
#   tests/FOLDER/network/*.cpp    tests that need servers (label "network")
#   tests/FOLDER/benchmark/*.cpp  benchmarks, run manually (target "benchmarks")
#   tests/phone/*_test.sh         end-to-end tests, which control a phone with ./bench; some have the label "threads"
#   tests/phone/network/*_test.sh end-to-end tests with servers, in their own network namespace (label "network")
#
# Dependencies that only the tests have, such as a reference implementation, are in tests/FOLDER/CMakeLists.txt, in which
# FOLDER_LIBRARY is the name of the folder's library.

find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
include(GoogleTest)

set(WHOLE_PHONE_THREAD_TESTS phone.speech_test phone.endurance_test)

# Builds a program from the sources in a directory, if there are any.
function(add_test_program name directory)
  file(GLOB sources CONFIGURE_DEPENDS ${directory}/*.cpp)
  if(sources)
    add_executable(${name} ${sources})
    target_link_libraries(${name} PRIVATE ${FOLDER_LIBRARY} test_support ${ARGN})
    set_property(GLOBAL APPEND PROPERTY BUILT_TEST_SOURCES ${sources})
  endif()
endfunction()

function(add_folder_test name label directory)
  add_test_program(${name} ${directory} GTest::gmock GTest::gtest_main)
  if(NOT TARGET ${name})
    return()
  endif()
  set(properties TIMEOUT 900)
  if(label)
    list(APPEND properties LABELS ${label})
  endif()
  gtest_discover_tests(${name} PROPERTIES ${properties} DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60)
  if(label STREQUAL "threads")
    add_dependencies(thread_tests ${name})
  endif()
endfunction()

function(add_folder_tests folder)
  string(REPLACE "/" "_" FOLDER_LIBRARY ${folder})
  if(NOT TARGET ${FOLDER_LIBRARY})
    return()
  endif()
  set(tests ${CMAKE_SOURCE_DIR}/tests/${folder})
  add_folder_test(${FOLDER_LIBRARY}_tests "" ${tests})
  add_folder_test(${FOLDER_LIBRARY}_thread_tests threads ${tests}/threads)
  add_folder_test(${FOLDER_LIBRARY}_network_tests network ${tests}/network)
  add_test_program(${FOLDER_LIBRARY}_benchmark ${tests}/benchmark benchmark::benchmark_main)
  if(TARGET ${FOLDER_LIBRARY}_benchmark)
    add_dependencies(benchmarks ${FOLDER_LIBRARY}_benchmark)
  endif()
  if(EXISTS ${tests}/CMakeLists.txt)
    add_subdirectory(${tests})
  endif()
endfunction()

# Adds a test PREFIX.NAME for each script in a directory. These take longest, so their COST makes ctest start them first.
function(add_phone_scripts prefix directory)
  file(GLOB scripts CONFIGURE_DEPENDS ${directory}/*_test.sh)
  foreach(script IN LISTS scripts)
    get_filename_component(name ${script} NAME_WE)
    add_test(NAME ${prefix}.${name} COMMAND ${script})
    set_tests_properties(${prefix}.${name} PROPERTIES
                         ENVIRONMENT PHONE_BUILD=${CMAKE_BINARY_DIR} TIMEOUT 900 COST 100 ${ARGN})
  endforeach()
endfunction()

# Tests that take a minute or more. They start before all others, so that the run does not have to wait for them at the end.
set(LONGEST_TESTS
    phone.codecs_test phone.failover_test phone.optionsWalk_test phone.speech_test phone.network.dhcp_test
    phone.network.ipv6Sessions_test phone.network.noServer_test phone.network.profiles_test
    phone.network.provisioning_test phone.network.vpnRestart_test phone.network.vpnTroubles_test)

function(add_whole_phone_tests)
  add_phone_scripts(phone ${CMAKE_SOURCE_DIR}/tests/phone)
  set_tests_properties(${WHOLE_PHONE_THREAD_TESTS} PROPERTIES LABELS threads)
  add_dependencies(thread_tests deskphone bench callserver sound)
  add_phone_scripts(phone.network ${CMAKE_SOURCE_DIR}/tests/phone/network LABELS network SKIP_RETURN_CODE 77)
  set_tests_properties(${LONGEST_TESTS} PROPERTIES COST 200)
endfunction()

# Fails if a test is in a directory that the functions above ignore, since it would never run.
function(check_for_unbuilt_tests)
  file(GLOB_RECURSE unbuilt CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/*_test.cpp)
  get_property(built GLOBAL PROPERTY BUILT_TEST_SOURCES)
  list(REMOVE_ITEM unbuilt ${built})
  if(unbuilt)
    message(FATAL_ERROR "No test program includes ${unbuilt}. See cmake/tests.cmake for the folders of tests.")
  endif()
endfunction()

function(add_phone_tests)
  add_custom_target(thread_tests)
  add_custom_target(benchmarks)
  add_subdirectory(${CMAKE_SOURCE_DIR}/tests/support)
  foreach(folder IN LISTS PHONE_FOLDERS)
    add_folder_tests(${folder})
  endforeach()
  add_whole_phone_tests()
  check_for_unbuilt_tests()
endfunction()

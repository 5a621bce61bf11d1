# Builds a library for each folder in tools/layers, and the phone's program from the last folder.
#
# Each library links to the ones below it. If a folder needs more than its sources, such as a system library or a generated
# file, it has its own CMakeLists.txt, in which FOLDER_LIBRARY is the name of the library.

file(STRINGS ${CMAKE_SOURCE_DIR}/tools/layers PHONE_FOLDERS REGEX "^[a-z]")
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/layers)

# Sets `result` to the sources below a folder, except for subfolders that have their own library.
function(folder_sources result folder)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${folder}/*.cpp)
  foreach(other IN LISTS PHONE_FOLDERS)
    if(other MATCHES "^${folder}/")
      list(FILTER sources EXCLUDE REGEX "^${CMAKE_SOURCE_DIR}/${other}/")
    endif()
  endforeach()
  set(${result} ${sources} PARENT_SCOPE)
endfunction()

function(add_phone_folders)
  set(below Threads::Threads OpenSSL::SSL OpenSSL::Crypto)
  foreach(folder IN LISTS PHONE_FOLDERS)
    folder_sources(sources ${folder})
    if(NOT sources)
      continue()
    endif()
    if(folder STREQUAL "main")
      add_executable(deskphone ${sources})
      target_link_libraries(deskphone PRIVATE ${below})
      continue()
    endif()
    string(REPLACE "/" "_" FOLDER_LIBRARY ${folder})
    add_library(${FOLDER_LIBRARY} ${sources})
    target_include_directories(${FOLDER_LIBRARY} PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(${FOLDER_LIBRARY} PUBLIC ${below})
    if(EXISTS ${CMAKE_SOURCE_DIR}/${folder}/CMakeLists.txt)
      add_subdirectory(${CMAKE_SOURCE_DIR}/${folder})
    endif()
    # The H.323 stack and the DSP are large, and only one folder needs each, which links to it in its CMakeLists.txt.
    if(NOT folder MATCHES "^platform/")
      set(below ${FOLDER_LIBRARY})
    endif()
  endforeach()
endfunction()

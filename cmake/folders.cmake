# Builds one library for each folder named in tools/layers, and the program from the last of them.
#
# Each library links to the ones below it. What a folder needs besides its sources (a system library, a generated file)
# stands in its own CMakeLists.txt, which sees the library's name in FOLDER_LIBRARY.

file(STRINGS ${CMAKE_SOURCE_DIR}/tools/layers PHONE_FOLDERS REGEX "^[a-z]")
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/layers)

# The sources below a folder, without those of the folders inside it that have a library of their own.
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
    # The H.323 stack and the DSP are large and serve one folder each, which links to them itself.
    if(NOT folder MATCHES "^platform/")
      set(below ${FOLDER_LIBRARY})
    endif()
  endforeach()
endfunction()

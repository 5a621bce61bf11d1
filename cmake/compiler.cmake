# Warnings, sanitizers, linker and compiler cache, for all folders.
add_compile_options(-Wall -Wextra -Werror -Wshadow -Wno-missing-field-initializers)
# False positives of GCC 12 in its own standard library.
if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU" AND CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13)
  add_compile_options(-Wno-restrict)
  if(CMAKE_BUILD_TYPE STREQUAL "RelWithDebInfo" OR SANITIZE)
    add_compile_options(-Wno-array-bounds -Wno-stringop-overflow -Wno-stringop-overread -Wno-maybe-uninitialized)
  endif()
endif()

if(SANITIZE STREQUAL "address")
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
  # These checks add data for every use of a pointer, which makes programs take seconds to load. The address sanitizer
  # detects wild and null pointers anyway.
  add_compile_options(-fno-sanitize=null,alignment,vptr,pointer-overflow,object-size)
  add_link_options(-fsanitize=address,undefined)
elseif(SANITIZE STREQUAL "thread")
  add_compile_options(-fsanitize=thread -fno-omit-frame-pointer)
  add_link_options(-fsanitize=thread)
endif()

# With sanitizers the folders are shared libraries. Otherwise every test program would contain all folders below it, and any
# change in these would relink it. The debug information is reduced to what sanitizer reports need: functions and lines.
if(SANITIZE)
  set(BUILD_SHARED_LIBS ON)
  set(CMAKE_LINK_DEPENDS_NO_SHARED ON)
  set(CMAKE_POSITION_INDEPENDENT_CODE ON)
  set(CMAKE_CXX_FLAGS_DEBUG "-Og -g1")
  add_link_options(LINKER:--no-undefined)
endif()

find_program(LLD ld.lld)
if(LLD)
  add_link_options(-fuse-ld=lld)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  # Relative paths, so that several checkouts can share the cache.
  set(CMAKE_CXX_COMPILER_LAUNCHER
      ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 ${CCACHE})
endif()

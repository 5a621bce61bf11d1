# Warnings, sanitizers, linker and compiler cache: the same for every folder.
add_compile_options(-Wall -Wextra -Werror -Wshadow -Wno-missing-field-initializers)
# GCC 12 sees overlapping copies, overruns and unset values in its own containers when it optimises.
if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU" AND CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13)
  add_compile_options(-Wno-restrict)
  if(CMAKE_BUILD_TYPE STREQUAL "RelWithDebInfo" OR SANITIZE)
    add_compile_options(-Wno-array-bounds -Wno-stringop-overflow -Wno-stringop-overread -Wno-maybe-uninitialized)
  endif()
endif()

if(SANITIZE STREQUAL "address")
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
  # These put a record beside every use of a pointer, millions in all, which a program takes seconds to load. A wild or
  # null pointer is the address sanitizer's to find.
  add_compile_options(-fno-sanitize=null,alignment,vptr,pointer-overflow,object-size)
  add_link_options(-fsanitize=address,undefined)
elseif(SANITIZE STREQUAL "thread")
  add_compile_options(-fsanitize=thread -fno-omit-frame-pointer)
  add_link_options(-fsanitize=thread)
endif()

# With sanitizers the folders are shared libraries: else every test program would hold all that lies below it, and be
# linked again for any change there. Their debug information is what a sanitizer's report needs, functions and lines.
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
  # Relative paths in the cache let several checkouts share it.
  set(CMAKE_CXX_COMPILER_LAUNCHER
      ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 ${CCACHE})
endif()

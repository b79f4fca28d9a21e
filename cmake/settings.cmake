# Language, warnings and build speed, the same for every target.
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)

add_compile_options(-Wall -Wextra -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual -Werror
                    -Wno-missing-field-initializers)  # those left out keep their defaults
if(CMAKE_BUILD_TYPE STREQUAL Release)
  # At full optimisation GCC 12 finds faults in its own std::string.
  add_compile_options(-Wno-array-bounds -Wno-restrict -Wno-stringop-overflow)
  # It takes files that are compiled together for headers. Their shadows are looked for in the dev build.
  add_compile_options(-Wno-subobject-linkage -Wno-shadow)
endif()
# The same seed must give the same battle in every build: no fused or reordered float arithmetic.
add_compile_options(-ffp-contract=off)

find_program(ccache ccache)
if(ccache)
  # Works with precompiled headers, and finds what another clone of the project has compiled.
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_SLOPPINESS=pch_defines,time_macros
      CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=true CCACHE_PCH_EXTSUM=true
      ${CMAKE_SOURCE_DIR}/tools/compile.sh)
  add_compile_options(-fpch-preprocess)
endif()
find_program(mold mold)
if(mold)
  add_link_options(-fuse-ld=mold)
endif()

option(SANITIZE "Address and undefined-behaviour sanitizers" OFF)
if(SANITIZE)
  # With the sanitizers' code in between GCC 12 takes much of the standard library for uninitialised.
  # It also takes an object for one of another type when an action of its second base is called: no vptr.
  add_compile_options(-fsanitize=address,undefined -fno-sanitize=vptr -fno-omit-frame-pointer
                      -Wno-maybe-uninitialized)
  add_link_options(-fsanitize=address,undefined)
endif()

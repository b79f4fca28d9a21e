# Packs assets/ into the bundles the game opens. Wrong content stops the build.
add_executable(pack tools/pack/main.cpp)
target_link_libraries(pack PRIVATE engine $<LINK_LIBRARY:WHOLE_ARCHIVE,game>)
target_precompile_headers(pack REUSE_FROM engine_parts)

file(GLOB_RECURSE content_files CONFIGURE_DEPENDS assets/bundles/*)
add_custom_command(
  OUTPUT ${CMAKE_BINARY_DIR}/bundles.stamp
  COMMAND pack assets/bundles ${CMAKE_BINARY_DIR}/bundles
  COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/bundles.stamp
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
  DEPENDS pack ${content_files}
  COMMENT "Checking and packing the game's content"
  VERBATIM)
add_custom_target(content ALL DEPENDS ${CMAKE_BINARY_DIR}/bundles.stamp)

# Assets that are made from others at build time go to the build's own folder assets/, under the same
# path with another ending: assets/sounds/Game/Match.json becomes <build>/assets/sounds/Game/Match.wav.
# The target "assets" makes what has changed.
set(authored ${CMAKE_SOURCE_DIR}/assets)
set(made)

# The game reads all assets from there: beside what is made lie links to what people write.
file(GLOB_RECURSE written CONFIGURE_DEPENDS RELATIVE ${authored} ${authored}/*)
file(GLOB_RECURSE linked ${CMAKE_BINARY_DIR}/assets/*)
foreach(file ${linked})  # to what is gone
  if(IS_SYMLINK ${file} AND NOT EXISTS ${file})
    file(REMOVE ${file})
  endif()
endforeach()
foreach(file ${written})
  get_filename_component(folder ${CMAKE_BINARY_DIR}/assets/${file} DIRECTORY)
  file(MAKE_DIRECTORY ${folder})
  file(CREATE_LINK ${authored}/${file} ${CMAKE_BINARY_DIR}/assets/${file} SYMBOLIC)
endforeach()

# Pictures, from drawings: two pixels for each unit.
foreach(drawing ${written})
  if(drawing MATCHES "\\.svg$")
    string(REGEX REPLACE "svg$" "png" picture ${CMAKE_BINARY_DIR}/assets/${drawing})
    add_custom_command(
      OUTPUT ${picture}
      COMMAND rsvg-convert --zoom 2 --output ${picture} ${authored}/${drawing}
      DEPENDS ${authored}/${drawing}
      COMMENT "Drawing ${drawing}"
      VERBATIM)
    list(APPEND made ${picture})
  endif()
endforeach()

# Sounds, from scores. Music is long and streamed, so it is packed. A clip is rendered again when its
# score, an instrument in it or the renderer's own code has changed; not when base/ has.
file(GLOB_RECURSE scores CONFIGURE_DEPENDS RELATIVE ${authored}/sounds ${authored}/sounds/*.json)
list(FILTER scores EXCLUDE REGEX "^instruments/")
file(GLOB renderer CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/apps/sounds/*)
list(FILTER renderer EXCLUDE REGEX "_test\\.cpp$")
foreach(score ${scores})
  string(REGEX REPLACE "\\.json$" "" name ${score})
  if(name MATCHES "^Music/")
    set(clip ${CMAKE_BINARY_DIR}/assets/sounds/${name}.flac)
  else()
    set(clip ${CMAKE_BINARY_DIR}/assets/sounds/${name}.wav)
  endif()
  string(REPLACE "/" "." dependencies ${name}.d)
  set(dependencies ${CMAKE_BINARY_DIR}/CMakeFiles/sounds.dir/${dependencies})
  add_custom_command(
    OUTPUT ${clip}
    COMMAND sounds ${authored}/sounds ${name} ${clip} ${dependencies}
    DEPENDS ${authored}/sounds/${score} ${renderer}
    DEPFILE ${dependencies}
    COMMENT "Playing ${name}"
    VERBATIM)
  list(APPEND made ${clip})
  # For a download, the same far smaller.
  set(small ${CMAKE_BINARY_DIR}/small/sounds/${name}.ogg)
  get_filename_component(folder ${small} DIRECTORY)
  file(MAKE_DIRECTORY ${folder})
  add_custom_command(OUTPUT ${small} COMMAND sounds ${clip} ${small} DEPENDS ${clip} VERBATIM)
  list(APPEND all_small ${small})
endforeach()

add_custom_target(assets ALL DEPENDS ${made})
add_custom_target(small_sounds DEPENDS ${all_small})
foreach(reader game game_tests client_tests)
  if(TARGET ${reader})
    add_dependencies(${reader} assets)
  endif()
endforeach()

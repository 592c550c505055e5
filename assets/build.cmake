# Assets that are made from others at build time go to the build's own folder assets/, under the same
# path with another ending: assets/sounds/Game/Match.json becomes <build>/assets/sounds/Game/Match.wav.
# The target "assets" makes what has changed.
set(authored ${CMAKE_SOURCE_DIR}/assets)
set(made)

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
endforeach()

add_custom_target(assets ALL DEPENDS ${made})

# `cmake --install build/release --prefix FOLDER` gives a folder that needs neither the sources nor the build, and that
# may be moved: the programs find their resources from their own place.

# The folder has a layout of its own, so it does not belong into /usr/local.
if(CMAKE_INSTALL_PREFIX_INITIALIZED_TO_DEFAULT)
    set_property(CACHE CMAKE_INSTALL_PREFIX PROPERTY VALUE /opt/munchwall)
endif()

configure_file(tools/start ${CMAKE_BINARY_DIR}/play COPYONLY)
install(PROGRAMS ${CMAKE_BINARY_DIR}/play DESTINATION .)
install(FILES README.md DESTINATION .)

install(TARGETS munchwall service_tool DESTINATION bin)
if(TARGET webview)
    install(TARGETS webview DESTINATION bin)
endif()

# Some of these folders are links to the sources, and a link would be installed as a link.
foreach(folder art data fonts sounds service/content service/files)
    file(REAL_PATH ${RESOURCES}/${folder} real_folder)
    install(DIRECTORY ${real_folder}/ DESTINATION resources/${folder})
endforeach()
install(FILES ${RESOURCES}/sample-snacks.svgz DESTINATION resources)

# `cmake --install build/release --prefix FOLDER` gives a folder that needs neither the sources nor the build, and that
# may be moved: the programs find their resources from their own place.

# The folder has a layout of its own, so it does not belong into /usr/local.
if(CMAKE_INSTALL_PREFIX_INITIALIZED_TO_DEFAULT)
    set_property(CACHE CMAKE_INSTALL_PREFIX PROPERTY VALUE /opt/munchwall)
endif()

configure_file(play ${CMAKE_BINARY_DIR}/play COPYONLY)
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

# The fonts may only be passed on with their licences. Some systems keep these elsewhere, or have removed them.
function(install_licence file name)
    if(EXISTS ${file})
        file(REAL_PATH ${file} real_file)
        install(FILES ${real_file} DESTINATION licences RENAME ${name}.txt)
    else()
        install(CODE "message(WARNING \"${file} is missing. Add licences/${name}.txt before you pass the folder on.\")")
    endif()
endfunction()
foreach(package fonts-comic-neue fonts-dejavu-core fonts-liberation)
    install_licence(/usr/share/doc/${package}/copyright ${package})
endforeach()
install_licence(/usr/share/common-licenses/GPL-2 GPL-2) # Liberation's licence refers to it.

# What the program reads while it runs lies in ${RESOURCES}: fonts from the system's packages, so that players need none,
# and the folders that artists and designers edit, as links, so that a change shows without a build.

file(MAKE_DIRECTORY ${RESOURCES}/fonts)
file(GLOB_RECURSE FONT_FOLDERS LIST_DIRECTORIES true /usr/share/fonts/*) # Each system sorts them in its own way.
foreach(font LiberationSans-Regular.ttf LiberationSans-Bold.ttf LiberationSans-Italic.ttf LiberationSans-BoldItalic.ttf
        DejaVuSans.ttf DejaVuSans-Bold.ttf ComicNeue-Regular.otf ComicNeue-Bold.otf)
    find_file(FONT_${font} ${font} PATHS ${FONT_FOLDERS} REQUIRED NO_DEFAULT_PATH)
    file(COPY_FILE ${FONT_${font}} ${RESOURCES}/fonts/${font} ONLY_IF_DIFFERENT)
endforeach()

foreach(folder art data)
    file(CREATE_LINK ${PROJECT_SOURCE_DIR}/${folder} ${RESOURCES}/${folder} SYMBOLIC)
endforeach()

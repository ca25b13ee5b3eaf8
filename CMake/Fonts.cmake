# Fonts come from packages. The game loads them by these names from the folder Fonts next to the program.
function(vettle_font name pattern)
    file(GLOB path ${pattern})
    if(NOT path)
        message(FATAL_ERROR "${pattern} is missing: run Tools/install")
    endif()
    set(link ${CMAKE_BINARY_DIR}/Fonts/${name})
    file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/Fonts)
    file(CREATE_LINK ${path} ${link}.new SYMBOLIC)
    file(RENAME ${link}.new ${link}) # replaces it at once, because tests may be running
endfunction()

set(icons /usr/share/python-qtawesome/fonts/materialdesignicons6-webfont)
vettle_font(Title.otf /usr/share/fonts/opentype/league-spartan/LeagueSpartan-ExtraBold.otf)
vettle_font(Text.ttf /usr/share/fonts/truetype/noto/NotoSans-Bold.ttf)
vettle_font(Icons.ttf ${icons}*.ttf) # newer systems add a version
vettle_font(Icons.json ${icons}-charmap*.json) # names and code points
vettle_font(Icons.licence /usr/share/common-licenses/Apache-2.0) # the other fonts name theirs

# For letters that the fonts above do not have: see Content/Data/FontAsset.json.
foreach(script Arabic Hebrew Thai Devanagari)
    vettle_font(${script}.ttf /usr/share/fonts/truetype/noto/NotoSans${script}-Bold.ttf)
endforeach()
vettle_font(Han.ttc /usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc)

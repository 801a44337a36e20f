# Unity build: the sources of one directory are compiled as one translation unit, which parses their headers and instantiates
# their templates once. Names in anonymous namespaces must therefore be unique within a directory.
# Configure with -DUNITY=OFF to compile file by file, for example to get a compile_commands.json entry for every source.
option(UNITY "Compile each directory as one translation unit" ON)

# Sets RESULT to the translation units for the given sources. KIND keeps a directory's code, tests and benchmarks apart.
function(translation_units result kind)
    if(NOT UNITY)
        choose_precompiled_headers(${ARGN})
        set(${result} ${ARGN} PARENT_SCOPE)
        return()
    endif()
    foreach(source ${ARGN})
        get_filename_component(directory ${source} DIRECTORY)
        list(APPEND directories ${directory})
        string(APPEND includes_${directory} "#include \"${source}\"\n")
    endforeach()
    list(REMOVE_DUPLICATES directories)
    set(units)
    foreach(directory ${directories})
        set(unit ${CMAKE_BINARY_DIR}/unity/${directory}/${kind}.cpp)
        file(CONFIGURE OUTPUT ${unit} CONTENT "${includes_${directory}}")
        list(APPEND units ${unit})
    endforeach()
    choose_precompiled_headers(${units})
    set(${result} ${units} PARENT_SCOPE)
endfunction()

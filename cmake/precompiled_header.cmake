# Precompiles a header as NAME.pch, for the sources that use_precompiled_header() lists.
#
# CMake's own target_precompile_headers() refers to the header by its absolute path, so ccache misses whenever the same sources
# are built in another directory. Here ccache compares the preprocessed text instead (NAME.pch.sum).
function(add_precompiled_header name header)
    string(TOUPPER "${CMAKE_BUILD_TYPE}" type)
    separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${type}}")
    set(compile ${CMAKE_CXX_COMPILER} ${flags} ${options} -std=c++20 -Xclang -fno-pch-timestamp -fpch-instantiate-templates
        -I${CMAKE_SOURCE_DIR} -x c++-header ${CMAKE_SOURCE_DIR}/${header})
    add_custom_command(OUTPUT ${name}.pch DEPENDS ${header} DEPFILE ${name}.pch.d
        COMMAND ${compile} -MD -MF ${name}.pch.d -MT ${name}.pch -o ${name}.pch
        COMMAND ${compile} -E -P -dD -o - | sha256sum > ${name}.pch.sum
        COMMENT "Precompiling ${header}")
    add_custom_target(${name}_pch DEPENDS ${name}.pch)
endfunction()

function(use_precompiled_header name)
    set_source_files_properties(${ARGN} PROPERTIES OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/${name}.pch
        COMPILE_OPTIONS "-include-pch;${name}.pch;-Xclang;-fno-pch-timestamp")
endfunction()

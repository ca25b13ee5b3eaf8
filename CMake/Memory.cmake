# How many compilers or test programs fit into this machine's memory, so that a small one does not run out of it. Each
# needs about 0.6 GB, and 1.3 GB with sanitizers. 2 GB remain for the desktop. Larger machines use all cores.
set(megabytes 600)
if(CMAKE_CXX_FLAGS MATCHES "-fsanitize")
    set(megabytes 1300)
endif()
cmake_host_system_information(RESULT memory QUERY TOTAL_PHYSICAL_MEMORY)
file(GLOB limits /sys/fs/cgroup/memory.max /sys/fs/cgroup/memory/memory.limit_in_bytes)
foreach(limit ${limits}) # a container may use less
    file(STRINGS ${limit} bytes)
    if(bytes MATCHES "^[0-9]+$")
        math(EXPR allowed "${bytes} / 1000000 + 1000") # no desktop runs there
        if(allowed LESS memory)
            set(memory ${allowed})
        endif()
    endif()
endforeach()
math(EXPR jobs_in_memory "(${memory} - 2000) / ${megabytes}")
if(jobs_in_memory LESS 1)
    set(jobs_in_memory 1)
endif()
set_property(GLOBAL PROPERTY JOB_POOLS compilers=${jobs_in_memory})
set(CMAKE_JOB_POOL_COMPILE compilers)

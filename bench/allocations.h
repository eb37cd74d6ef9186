#pragma once

// Counts what the program allocates. Included once in a program, because it replaces its `new` and `delete`.

#include <cstdlib>
#include <new>

inline size_t s_allocations = 0;

[[gnu::noinline]] void* operator new(size_t size) {
    ++s_allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

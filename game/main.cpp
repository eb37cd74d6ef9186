#include <cstdio>

int main() {
    std::puts("zorvane");
}

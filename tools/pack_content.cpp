/*
 * Packs a content folder into bundles in an output folder and reports faults on the error stream
 * and in the exit status.
 */
#include <cstdio>

#include "engine/assets/pack.h"

int main(int count, char** arguments) {
    if (count != 3) {
        std::fputs("usage: pack_content CONTENT OUTPUT\n  for example: pack_content data build/bundles/Android\n",
                   stderr);
        // Distinct from 1, which means the content had faults.
        return 2;
    }
    const engine::PackResult result = engine::packContent(arguments[1], arguments[2]);
    for (const std::string& fault : result.faults) std::fprintf(stderr, "%s\n", fault.c_str());
    std::printf("%d bundles, %d written\n", result.bundles, result.written);
    return result.faults.empty() ? 0 : 1;
}

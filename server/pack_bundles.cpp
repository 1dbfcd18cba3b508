/*
 * Packs the bundles of a list and publishes them to a folder, in one run. The whole list is read
 * and packed before `Publish` writes anything. The exit code is 2 for wrong usage, 1 for a failure
 * and 0 otherwise.
 */
#include <cstdio>
#include <exception>

#include "server/bundle_packer.h"

int main(int count, char** arguments) {
    if (count != 3) {
        std::fputs("pack_bundles LIST.json FOLDER: packs the bundles of that list as a content server serves them\n",
                   stderr);
        return 2;
    }
    try {
        Server::Publish(Server::ReadBundles(arguments[1]), arguments[2]);
        return 0;
    } catch (const std::exception& problem) {
        std::fprintf(stderr, "%s: %s\n", arguments[1], problem.what());
        return 1;
    }
}

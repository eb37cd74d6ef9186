# Sourced by scripts: installs what is missing and builds into build/NAME.

packages=(clang-19 libclang-rt-19-dev cmake ninja-build ccache mold pkg-config libsdl2-dev libsdl2-ttf-dev
          libsdl2-image-dev libsdl2-mixer-dev libsimdjson-dev libssl-dev libcurl4-openssl-dev libcpp-httplib-dev
          libgtest-dev libgmock-dev libbenchmark-dev nlohmann-json3-dev zlib1g-dev fonts-noto-cjk clang-format-14)

install_packages() {
    local missing=() package
    for package in "${packages[@]}"; do
        dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null | grep -qx installed || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    local as_root=()
    if [ "$(id -u)" != 0 ]; then
        as_root=(sudo)
        command -v sudo >/dev/null || { echo "As root, run: apt-get install ${missing[*]}" >&2; exit 1; }
    fi
    echo "Installing ${missing[*]}"
    "${as_root[@]}" apt-get update -qq
    DEBIAN_FRONTEND=noninteractive "${as_root[@]}" apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

# build NAME [cmake options] -- [targets]
build() {
    local folder="build/$1" options=()
    shift
    while [ $# -gt 0 ] && [ "$1" != -- ]; do options+=("$1"); shift; done
    [ $# -eq 0 ] || shift
    if [[ $PWD == *[]\[\'\"\$\&\;\<\|\\]* ]]; then
        echo "The compiler's tools stumble over signs like ' & or [ in a path. Please move the game out of $PWD" >&2
        exit 1
    fi
    # What was built before the folder was moved or copied still points to the old place.
    local source
    source=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$folder/CMakeCache.txt" 2>/dev/null || true)
    if [ ! -f "$folder/build.ninja" ] || [ ! "$source" -ef . ]; then
        echo "Preparing $folder"
        rm -f "$folder/build.ninja"  # if cmake fails, the next start tries again
        cmake --fresh -S . -B "$folder" -G Ninja "${options[@]}" >/dev/null
    fi
    # A terminal shows one line that counts up; elsewhere every fiftieth step is told.
    if [ -t 1 ]; then
        ninja -C "$folder" "$@"
    else
        ninja -C "$folder" "$@" | sed -uE '/^ninja: (Entering|no work)/d; /^\[[0-9]+\//{/^\[[0-9]*(50|00)\//!d}'
    fi
}

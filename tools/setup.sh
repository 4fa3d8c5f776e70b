# Sourced by the scripts at the root. On Debian it installs what they need beside the .NET SDK.
set -euo pipefail
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

# Chinese fonts, and what the window and the drawing library load while they run.
game_packages=(fonts-lxgw-wenkai fonts-noto-cjk libfontconfig1 libgl1 libgl1-mesa-dri libegl1
    libx11-6 libxcursor1 libxext6 libxfixes3 libxi6 libxkbcommon0 libxrandr2 libxss1)

# explain ARGUMENT…   prints the comment at the script's top if one argument is -h or --help, and ends.
explain() {
    [[ " $* " =~ " "(-h|--help)" " ]] || return 0
    sed -n '2,/^[^#]/s/^# //p' "$0"
    exit
}

need_sdk() {
    (cd "$root" && dotnet --version) >/dev/null 2>&1 && return
    echo "The .NET SDK $(sed -n 's/.*"version": "\([^"]*\)".*/\1/p' "$root/global.json") or a later one of its series is missing. Install it and start again." >&2
    exit 1
}

# await WHAT   lets a second pass, and says once for what.
await() {
    [ "${awaited:-}" = "$1" ] || echo "Waiting until $1 …" >&2
    awaited=$1
    sleep 1
}

# unlocked COMMAND…   runs it as soon as no other program installs anything.
unlocked() {
    local told
    until told=$("$@" 2>&1 >/dev/null); do
        [[ $told == *"Could not get lock"* ]] || { echo "$told" >&2; return 1; }
        await "another program has finished its installation"
    done
}

# need PACKAGE…   installs those that are missing, one script after the other; other systems than Debian's bring their own.
need() {
    command -v apt-get dpkg-query >/dev/null || return 0
    local package installed missing= apt=(env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -qq)
    installed=$(dpkg-query -W -f='${db:Status-Status}:${Package} ' "$@" 2>/dev/null) || true
    for package; do [[ " $installed" == *" installed:$package "* ]] || missing+=" $package"; done
    [ -n "$missing" ] || return 0
    echo "Installing" $missing >&2
    [ "$(id -u)" = 0 ] || apt=(sudo "${apt[@]}")
    # shellcheck disable=SC2086
    if ! { flock 7 && unlocked "${apt[@]}" update && unlocked "${apt[@]}" install -y --no-install-recommends $missing; } \
        7>"${TMPDIR:-/tmp}/qingshi-install-$UID" </dev/null; then
        echo "That failed. Install these packages by hand and start again." >&2
        exit 1
    fi
}

# Gives the rest of the script a screen that nobody sees; where there is no Xvfb, the desktop serves.
virtual_screen() {
    need xvfb
    command -v Xvfb >/dev/null || return 0
    local number
    read -r number < <(exec Xvfb -displayfd 1 -screen 0 "$1x24" -nolisten tcp -noreset 2>/dev/null) || { echo "The virtual screen doesn't start." >&2; exit 1; }
    screen=$!
    trap 'kill $screen' EXIT
    export DISPLAY=:$number
    unset WAYLAND_DISPLAY
}

# build PROJECT   if a source has changed since the last time, one script after the other: all write the same files. Packages are
# looked up only when a project file has.
build() (
    exec 9<"$root"
    while command -v flock >/dev/null && ! flock -n 9; do await "another script has finished its build"; done
    local name=${1##*/} how
    local stamp="$root/artifacts/$name.built" sources=("$root"/{src,tools,tests,content} "$root"/*.{props,targets,slnx})
    if [ ! -e "$stamp" ]; then
        need_sdk
        echo "Building $name for the first time; that takes about half a minute …" >&2
        how=(-restore -m:4)
    elif [ -n "$(find "${sources[@]}" -newer "$stamp" -regex '.*\.\(csproj\|props\|targets\|slnx\)' -print -quit)" ]; then how=(-restore -m:1)
    # A few changed files are built soonest by one process: starting more takes longer than the work.
    elif [ -n "$(find "${sources[@]}" -newer "$stamp" -print -quit)" ]; then how=(-m:1)
    else return 0
    fi
    mkdir -p "$root/artifacts"
    touch "$stamp.new"
    # The compiler's server stays, and would keep the lock.
    (cd "$root" && dotnet msbuild "$1" "${how[@]}" -nodeReuse:false -nologo -v:q -tl:off) >&2 9<&-
    mv "$stamp.new" "$stamp"
)

# run PROJECT ARGUMENT…   builds it and becomes it; relative paths are the caller's.
run() {
    local name=${1##*/}
    build "$1"
    shift
    exec dotnet "$root/artifacts/bin/$name/release/Qingshi.$name.dll" "$@"
}

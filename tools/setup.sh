# What ./play and ./check share. Sourced by them; leaves the working folder alone.
set -euo pipefail
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

say() { printf '==> %s\n' "$*"; }
fail() {
  printf '%s\n' "$*" >&2
  exit 1
}

# What root has built only root can build again.
if [ -d "$root/build" ] && [ -n "$(find "$root/build" -maxdepth 2 ! -writable -print -quit)" ]; then
  fail "build/ belongs to somebody else, as after \"sudo ./play\". Run: sudo chown -R $(id -un) '$root/build'"
fi

# install_packages WHO: all of tools/packages.txt, or without those marked for another command than WHO. What was
# found once is remembered in build/.
install_packages() {
  local list=$root/tools/packages.txt mark=$root/build/packages-for-$1 wanted missing
  local apt="env DEBIAN_FRONTEND=noninteractive apt-get"  # sudo passes no variables on
  cmp -s "$list" "$mark" && return
  wanted=$(awk -v who="$1" '!/^#/ && ($2 == "" || $2 == who) { print $1 }' "$list")
  command -v dpkg-query >/dev/null || fail "This is made for Debian 12. Install what these packages hold: "$wanted
  missing=$(comm -23 <(sort <<<"$wanted") \
    <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort -u))
  if [ -n "$missing" ]; then
    say "Installing packages:" $missing
    if [ "$(id -u)" != 0 ]; then
      { command -v sudo && sudo true; } >/dev/null || fail "Only root can do this. Run: apt-get install "$missing
      apt="sudo $apt"
    fi
    $apt update -q
    $apt install -q -y --no-install-recommends $missing
  fi
  mkdir -p "$root/build"
  cp "$list" "$mark"
}

# build PRESET TARGET...
build() {
  local preset=$1
  shift
  say "Building ($preset)"
  if [ ! -f "$root/build/$preset/build.ninja" ]; then
    say "This takes some minutes, but only the first time"
    (cd "$root" && cmake --preset "$preset" --log-level=WARNING)
  fi
  cmake --build "$root/build/$preset" --target "$@"
}

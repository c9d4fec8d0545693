# Shared by ./run and ./test: installs what is missing and builds the target $2 into the folder $1; further words go to cmake.
packages="cmake g++ ninja-build qt6-base-dev libsqlite3-dev libpugixml-dev zlib1g-dev libcurl4-openssl-dev
  libgcrypt20-dev libgtest-dev fonts-liberation2 xdg-utils openssl ca-certificates"
missing=$(for p in $packages; do dpkg -s "$p" >/dev/null 2>&1 || echo "$p"; done)
if [ -n "$missing" ]; then
  echo "Installing" $missing
  sudo=; [ "$(id -u)" = 0 ] || sudo=sudo
  # One command, because sudo may ask for the password each time. A list out of order is mostly not one of Debian's.
  $sudo sh -c 'apt-get -qq update; DEBIAN_FRONTEND=noninteractive apt-get -qq install -y "$@" >/dev/null' sh $missing
fi

# Only ./test makes errors of warnings, for CI: those of a later compiler must not keep a user from the program.
build() {
  folder=$1 target=$2; shift 2
  echo "Building into $folder"
  cmake -S . -B "$folder" -G Ninja -DCMAKE_COMPILE_WARNING_AS_ERROR=OFF "$@" >"$folder.log" 2>&1 ||
    { cat "$folder.log"; exit 1; }
  rm -f "$folder.log"
  # On a terminal it shows how far it is.
  quiet=; [ -t 1 ] || quiet=--quiet
  cmake --build "$folder" --target "$target" -- $quiet
}

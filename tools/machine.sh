# Sees to what a machine must have. Sourced by whatever starts the game or its tests.
# The "need" functions only note what is missing; get_missing installs it, or names all of it at once and ends.

# Else the SDK ends at once where ICU isn't installed. The game is built to do without it, too.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1
# Its first use would greet with a page of text, report to its makers, make a certificate for web pages, and look for parts that the game
# doesn't need, which ends in a complaint where the SDK is root's.
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_GENERATE_ASPNET_CERTIFICATE=false DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1

sdk="" packages=""

need_dotnet() {
  # It fails, too, where there is only another one.
  dotnet --version >/dev/null 2>&1 || sdk="Please install the .NET 10 SDK: https://dotnet.microsoft.com/download"
}

# need TEST PACKAGE...: notes Debian packages when the test fails.
# In a test, a program behind a pipe must read all: with pipefail, "grep -q" fails the one before it.
need() {
  [ "$(uname)" = Linux ] || return 0
  if eval "$1" >/dev/null 2>&1; then return; fi
  local package
  for package in "${@:2}"; do [[ "$packages " == *" $package "* ]] || packages+=" $package"; done
}

# What no window opens without.
need_window() {
  need 'loads libGL.so.1' libgl1 libgl1-mesa-dri
  need 'fc-list | grep .' fontconfig fonts-nanum
}

# Asks the system itself: programs that list libraries aren't on everybody's PATH.
loads() { [ -z "$(LD_PRELOAD=$1 env true 2>&1)" ]; }

# What some of the game's languages are written with.
need_letters() {
  need 'fc-list :lang=ko | grep .' fonts-nanum
  need 'fc-list :lang=th | grep .' fonts-thai-tlwg
  need 'fc-list :lang=ja | grep .' fonts-droid-fallback    # has the Chinese ones, too
}

need_screen() { need 'command -v Xvfb' xvfb; }

get_missing() {
  local root="sudo -n" install
  [ "$(id -u)" != 0 ] || root=""
  if [ -n "$packages" ] && $root apt-get --version >/dev/null 2>&1; then
    echo "Installing$packages ..." >&2
    # Somebody else may be installing something just now.
    install="$root apt-get -o DPkg::Lock::Timeout=120 install -y$packages"
    if { $install || { $root apt-get update && $install; }; } >/dev/null 2>&1; then packages=""; fi
  fi
  [ -z "$sdk" ] || echo "$sdk" >&2
  [ -z "$packages" ] || echo "Please install these packages, or what your system calls them:$packages" >&2
  [ -z "$sdk$packages" ] || exit 1
}

# A screen of our own, so that no test shows up on the player's. The caller says where notes may lie, and ends it with "close_screen".
open_screen() {
  [ "$(uname)" = Linux ] || return 0
  # Without "-noreset" it starts anew behind the last program, and sends away whoever comes just then.
  Xvfb -noreset -displayfd 3 -screen 0 1280x1400x24 3>"$1/display" >/dev/null 2>&1 &
  screen=$!
  for _ in $(seq 100); do [ -s "$1/display" ] && break; sleep 0.1; done
  export DISPLAY=":$(cat "$1/display")" LIBGL_ALWAYS_SOFTWARE=1 ALSOFT_DRIVERS=null
}

close_screen() { [ -z "${screen:-}" ] || kill "$screen" 2>/dev/null || true; }

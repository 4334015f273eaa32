# Sees to what a machine must have beside the .NET SDK. Sourced by whatever starts the game or its tests.

# need COMMAND-OR-TEST PACKAGE...: installs Debian packages when the test fails, or says what to install.
# In a test, a program behind a pipe must read all: with pipefail, "grep -q" fails the one before it.
need() {
  local test=$1; shift
  if eval "$test" >/dev/null 2>&1; then return; fi
  if command -v apt-get >/dev/null; then
    local root=""
    [ "$(id -u)" = 0 ] || root="sudo -n"
    echo "Installing $* ..." >&2
    if { $root apt-get install -y "$@" || { $root apt-get update && $root apt-get install -y "$@"; }; } >/dev/null 2>&1; then return; fi
  fi
  echo "Please install: $*" >&2
  exit 1
}

need_dotnet() { command -v dotnet >/dev/null || { echo "Please install the .NET 10 SDK." >&2; exit 1; }; }

# A screen of our own, so that no test shows up on the player's. The caller says where notes may lie, and ends it with "close_screen".
open_screen() {
  [ "$(uname)" = Linux ] || return 0
  need 'command -v Xvfb' xvfb
  Xvfb -displayfd 3 -screen 0 1280x1400x24 3>"$1/display" >/dev/null 2>&1 &
  screen=$!
  for _ in $(seq 100); do [ -s "$1/display" ] && break; sleep 0.1; done
  export DISPLAY=":$(cat "$1/display")" LIBGL_ALWAYS_SOFTWARE=1 ALSOFT_DRIVERS=null SDL_VIDEODRIVER=x11
}

close_screen() { [ -z "${screen:-}" ] || kill "$screen" 2>/dev/null || true; }

need_window() {
  [ "$(uname)" = Linux ] || return 0
  need 'command -v fc-list && fc-list :lang=ko | grep .' fontconfig fonts-nanum
  need 'fc-list :lang=th | grep .' fonts-thai-tlwg
  need 'ldconfig -p | grep libGL.so.1' libgl1 libgl1-mesa-dri
}

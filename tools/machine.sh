# Sees to what a machine must have beside the .NET SDK. Sourced by ./play and ./test.

# need COMMAND-OR-TEST PACKAGE...: installs Debian packages when the test fails, or says what to install.
need() {
  local test=$1; shift
  if eval "$test" >/dev/null 2>&1; then return; fi
  if command -v apt-get >/dev/null; then
    local root=""
    [ "$(id -u)" = 0 ] || root="sudo -n"
    if { $root apt-get install -y "$@" || { $root apt-get update && $root apt-get install -y "$@"; }; } >/dev/null 2>&1; then return; fi
  fi
  echo "Please install: $*" >&2
  exit 1
}

need_dotnet() { command -v dotnet >/dev/null || { echo "Please install the .NET 10 SDK." >&2; exit 1; }; }

need_window() {
  [ "$(uname)" = Linux ] || return 0
  need 'command -v fc-list && fc-list :lang=ko | grep -q .' fontconfig fonts-nanum
  need 'fc-list :lang=th | grep -q .' fonts-thai-tlwg
  need 'ldconfig -p | grep -q libGL.so.1' libgl1 libgl1-mesa-dri
}

# Functions that install what the game and its tests need. Scripts load this file with "source".
# First call the "need_..." functions, which only remember what is missing. Then get_missing installs all of it, or lists it and ends the script.

# Without this setting, the SDK doesn't run on machines without ICU, the library for languages and regions. The game doesn't use ICU.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1
# Switches off what the SDK does on its first run: a page of text, telemetry, a certificate for web servers, and a check for optional workloads.
# This check prints an error if the SDK belongs to root.
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_GENERATE_ASPNET_CERTIFICATE=false DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1

sdk="" packages=""

need_dotnet() {
  # This command also fails if only an SDK of another version is installed.
  dotnet --version >/dev/null 2>&1 || sdk="Please install the .NET 10 SDK: https://dotnet.microsoft.com/download"
}

# need COMMAND PACKAGE...: adds the Debian packages to the missing ones if the command fails.
# Don't use "grep -q" behind a pipe in the command. It ends at the first match, so the program before the pipe fails, and with it the whole command.
need() {
  [ "$(uname)" = Linux ] || return 0
  if eval "$1" >/dev/null 2>&1; then return; fi
  local package
  for package in "${@:2}"; do [[ "$packages " == *" $package "* ]] || packages+=" $package"; done
}

# The libraries and the font without which the window can't open.
need_window() {
  need 'loads libGL.so.1' libgl1 libgl1-mesa-dri
  need 'fc-list | grep .' fontconfig fonts-nanum
}

# loads LIBRARY: whether the system can load a library. It works for ordinary users too, whose PATH often lacks ldconfig.
loads() { [ -z "$(LD_PRELOAD=$1 env true 2>&1)" ]; }

# Fonts for Korean, Thai, Japanese and Chinese.
need_letters() {
  need 'fc-list :lang=ko | grep .' fonts-nanum
  need 'fc-list :lang=th | grep .' fonts-thai-tlwg
  need 'fc-list :lang=ja | grep .' fonts-droid-fallback    # also contains Chinese
}

need_screen() { need 'command -v Xvfb' xvfb; }

get_missing() {
  local root="sudo -n" install
  [ "$(id -u)" != 0 ] || root=""
  if [ -n "$packages" ] && $root apt-get --version >/dev/null 2>&1; then
    echo "Installing$packages ..." >&2
    # The time limit is for the case that another program is installing packages at the moment.
    install="$root apt-get -o DPkg::Lock::Timeout=120 install -y$packages"
    if { $install || { $root apt-get update && $install; }; } >/dev/null 2>&1; then packages=""; fi
  fi
  [ -z "$sdk" ] || echo "$sdk" >&2
  [ -z "$packages" ] || echo "Please install these packages, or what your system calls them:$packages" >&2
  [ -z "$sdk$packages" ] || exit 1
}

# open_screen FOLDER: starts a virtual screen, so that tests open no windows on the real one. The folder is for a temporary file.
# The caller must call close_screen at the end.
open_screen() {
  [ "$(uname)" = Linux ] || return 0
  # Without "-noreset", the virtual screen restarts whenever its last program has closed, and refuses programs that start in this moment.
  Xvfb -noreset -displayfd 3 -screen 0 1280x1400x24 3>"$1/display" >/dev/null 2>&1 &
  screen=$!
  for _ in $(seq 100); do [ -s "$1/display" ] && break; sleep 0.1; done
  export DISPLAY=":$(cat "$1/display")" LIBGL_ALWAYS_SOFTWARE=1 ALSOFT_DRIVERS=null
}

close_screen() { [ -z "${screen:-}" ] || kill "$screen" 2>/dev/null || true; }

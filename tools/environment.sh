# What play, test, bench and CI share: finding or making a display.

has_display() {
  [ "$(uname)" = Darwin ] || [ -n "${DISPLAY:-}" ] || [ -n "${WAYLAND_DISPLAY:-}" ]
}

# On Debian, installs the virtual screen with its mouse, and the software OpenGL that the game draws with there.
need_virtual_screen() {
  local packages=(xvfb xauth libgl1 libgl1-mesa-dri libglx-mesa0 libxcursor1 libxi6 libxinerama1 libxrandr2 libxtst6)
  if ! command -v dpkg-query >/dev/null; then
    command -v Xvfb >/dev/null && return
  elif [ "$(dpkg-query -W -f '${Package} ${db:Status-Status}\n' "${packages[@]}" 2>/dev/null \
      | sort -u | grep -c ' installed$')" = ${#packages[@]} ]; then
    return
  elif [ "$(id -u)" = 0 ]; then
    # One source that fails doesn't matter as long as the others have the packages.
    apt-get update -qq -o Acquire::Retries=3 >/dev/null || true
    DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends \
      -o Acquire::Retries=3 -o DPkg::Lock::Timeout=120 "${packages[@]}" >/dev/null
    return
  fi
  echo "This needs a virtual screen. Please install what Debian calls ${packages[*]}." >&2
  exit 1
}

need_display_packages() {
  has_display || need_virtual_screen
}

# Without -noreset the X server restarts whenever a test closes its last window, and may refuse the next one.
with_display() {
  if has_display; then "$@"; else xvfb-run -a -s "-screen 0 900x1700x24 -noreset" "$@"; fi
}

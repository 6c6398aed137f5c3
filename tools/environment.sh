# What play, test and bench share: finding or making a display.

has_display() {
  [ "$(uname)" = Darwin ] || [ -n "${DISPLAY:-}" ] || [ -n "${WAYLAND_DISPLAY:-}" ]
}

# On Debian, installs the virtual screen and the software OpenGL that the window tests draw with.
need_display_packages() {
  has_display && return
  command -v xvfb-run >/dev/null && ldconfig -p | grep -q libGL.so.1 && return
  if command -v apt-get >/dev/null && [ "$(id -u)" = 0 ]; then
    apt-get update -qq >/dev/null && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends \
      xvfb xauth libgl1 libgl1-mesa-dri libxcursor1 libxi6 libxinerama1 libxrandr2 >/dev/null
  else
    echo "Without a display the window tests need xvfb, xauth, libgl1 and libgl1-mesa-dri; please install them." >&2
    exit 1
  fi
}

# Without -noreset the X server restarts whenever a test closes its last window, and may refuse the next one.
with_display() {
  if has_display; then "$@"; else xvfb-run -a -s "-screen 0 900x1700x24 -noreset" "$@"; fi
}

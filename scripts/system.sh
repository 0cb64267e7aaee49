# System dependencies of ./play and ./test. Sourced, not run.

# install PACKAGE... : Debian packages, where that is allowed.
install() {
	[ $# -gt 0 ] || return 0
	local output
	if command -v apt-get >/dev/null && [ "$(id -u)" = 0 ]; then
		echo "Installing $* ..."
		output=$({ apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "$@"; } \
			2>&1 >/dev/null) && return 0
		echo "$output" >&2
	fi
	echo "Vantrel needs some parts of the system that are missing here. On Debian and Ubuntu:" >&2
	echo "  sudo apt-get install $*" >&2
	return 1
}

# The X11 libraries and an OpenGL driver of any vendor. Every desktop has them; bare servers don't.
# Audio is optional: without its library the game is silent.
need_window() {
	[ "$(uname)" = Linux ] || return 0
	need_libraries <<-END
		libGL.so.1 libgl1
		libGLX_ libglx-mesa0
		libX11.so.6 libx11-6
		libXrandr.so.2 libxrandr2
		libXinerama.so.1 libxinerama1
		libXcursor.so.1 libxcursor1
		libXi.so.6 libxi6
	END
}

# XTest, with which tests send real mouse and key events.
need_hands() { need_libraries <<<"libXtst.so.6 libxtst6"; }

# The full X server, whose test driver emulates a touch screen.
need_touch_screen() {
	[ "$(uname)" != Linux ] || [ -e /usr/lib/xorg/modules/drivers/dummy_drv.so ] || install xserver-xorg-core xserver-xorg-video-dummy
}

# Reads lines of a library and its package.
need_libraries() {
	local missing=() libraries
	# Without ldconfig, assume that all are installed.
	libraries=$(/sbin/ldconfig -p 2>/dev/null || ldconfig -p 2>/dev/null) || return 0
	while read -r library package; do
		case $libraries in
		*"$library"*) ;;
		*) missing+=("$package") ;;
		esac
	done
	install ${missing[@]+"${missing[@]}"}
}

# Xvfb, a virtual display for machines without a real one and for tests.
need_virtual_display() {
	local missing=()
	command -v xvfb-run >/dev/null || missing+=(xvfb)
	command -v xauth >/dev/null || missing+=(xauth)
	install ${missing[@]+"${missing[@]}"}
}

on_virtual_display() { xvfb-run -a -s "-screen 0 1280x720x24" "$@"; }

need_dotnet() {
	if ! command -v dotnet >/dev/null || ! dotnet --list-sdks | grep -q '^1[0-9]\.'; then
		echo "Vantrel is built with the .NET 10 SDK, which wasn't found: install it and make sure that 'dotnet' is on your PATH." >&2
		return 1
	fi
	# To fetch packages, and for the game's hashes.
	need_libraries <<<"libssl.so. libssl3"
	# Without ICU, like the game: a bare server lacks it, and its package is named differently in each release.
	export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1
	export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1
}

# What both commands need of the system. Sourced, not run.

# need PACKAGE... : installs Debian packages where that is allowed, else prints the command for it.
need() {
	local missing=()
	for package; do
		dpkg -s "$package" >/dev/null 2>&1 || missing+=("$package")
	done
	[ ${#missing[@]} -gt 0 ] || return 0
	if command -v apt-get >/dev/null && [ "$(id -u)" = 0 ]; then
		echo "Installing ${missing[*]} ..."
		{ apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}"; } \
			>/dev/null 2>"${TMPDIR:-/tmp}/vantrel-install.log" && return 0
		cat "${TMPDIR:-/tmp}/vantrel-install.log" >&2
	fi
	echo "Vantrel needs some system libraries. Please run:" >&2
	echo "  sudo apt-get install ${missing[*]}" >&2
	return 1
}

need_dotnet() {
	if ! command -v dotnet >/dev/null || ! dotnet --list-sdks | grep -q '^1[0-9]\.'; then
		echo "Vantrel is built with the .NET 10 SDK, which wasn't found: install it and make sure that 'dotnet' is on your PATH." >&2
		return 1
	fi
	export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1
}

# What a window needs: OpenGL and X11 libraries, of which a desktop has all.
WINDOW_LIBRARIES=(libgl1 libgl1-mesa-dri libx11-6 libxrandr2 libxinerama1 libxcursor1 libxi6 libasound2)

# Sourced by ./run, ./test and ./release: gets the machine ready, and builds.

# Installs what the game needs beyond .NET, and the given packages, on a Debian machine; without root rights, says what is missing.
install_missing() {
  command -v apt-get >/dev/null || return 0
  local package missing=() needed=(libgl1 libgl1-mesa-dri libfontconfig1 tzdata fonts-woowa-bm fonts-dosis fonts-noto-cjk xvfb "$@")
  for package in "${needed[@]}"; do
    dpkg -s "$package" >/dev/null 2>&1 || missing+=("$package")
  done
  [ "${#missing[@]}" -gt 0 ] || return 0
  if [ "$(id -u)" -ne 0 ]; then
    echo "Some things are missing: sudo apt-get install ${missing[*]}" >&2
    return 0
  fi
  echo "Installing ${missing[*]} ..." >&2
  apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq "${missing[@]}" >/dev/null
}

# Builds what has changed since the last time, and speaks only when that fails or a font is missing.
build() {
  local said words="$*"
  # Notes the time of the last build. It lies among the built programs, so that it goes when somebody deletes them.
  local stamp=artifacts/bin/built/${words//[\/ ]/_}
  # Two builds at once would take each other's files away: the second waits, and then mostly finds everything built.
  if command -v flock >/dev/null && ! flock -n 9; then
    echo "Waiting for another build ..." >&2
    flock 9
  fi
  # Asking .NET whether anything has changed takes seconds. Whatever is edited, added or deleted changes its file or folder.
  if [ -e "$stamp" ] && ! find . \( -path ./.git -o -path ./artifacts \) -prune -o -cnewer "$stamp" -print -quit | grep -q .; then return 0; fi
  [ -d artifacts ] || echo "Building and packing for the first time: about a minute." >&2
  mkdir -p artifacts/bin/built
  touch "$stamp.begun"
  [ -d artifacts/obj/Compiler ] || timeout 300 dotnet restore tools/ahead -v q -nologo >/dev/null 2>&1 9<&- || true
  said=$(timeout 900 dotnet build "$@" -v q -nologo -clp:NoSummary 2>&1 9<&-) || { echo "$said" >&2; return 1; }
  grep -o -m 1 'warning FONTS: [^[]*' <<<"$said" >&2 || true
  # Without a font, no time is noted: the next call then builds again, and finds the font if it was installed meanwhile.
  compgen -G 'artifacts/bin/*/*/Assets/Typefaces/Missing.txt' >/dev/null || mv "$stamp.begun" "$stamp"
} 9<tools/prepare.sh

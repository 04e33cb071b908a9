# Sourced by ./release.

# Writes one file into FOLDER/Licences for each package that the published program names, the runtime among them.
gather_licences() {
  local folder=$1 packages package
  packages=$(dotnet nuget locals global-packages --list | sed 's/^[^ ]* //')
  mkdir "$folder/Licences"
  for package in $(sed -n -e 's|.*"path": "\([^"]*\)".*|\1|p' -e 's|^    "runtimepack\.\([^"]*\)": {|\1|p' "$folder/Tessaly.deps.json" | tr A-Z a-z | sort -u); do
    licence_of "$packages/$package" >"$folder/Licences/${package%/*}.txt"
  done
}

# Prints the licence files of a package; if it has none, the text of the licence that it names.
licence_of() {
  local own kind text
  sed -n 's:.*<\(id\|version\|authors\|copyright\)>\(.*\)</\1>.*:\1\: \2:p' "$1"/*.nuspec
  echo
  own=$(find "$1" -maxdepth 1 -type f \( -iname 'licen[cs]e*' -o -iname '*notices*' \) -exec cat {} +)
  if [ -n "$own" ]; then echo "$own"; return; fi
  kind=$(sed -n 's:.*<license type="expression">\(.*\)</license>.*:\1:p' "$1"/*.nuspec)
  for text in "tools/release/licences/$kind.txt" "/usr/share/common-licenses/$kind"; do
    if [ -f "$text" ]; then cat "$text"; return; fi
  done
  echo "No text of the licence '$kind' for $(basename "$(dirname "$1")")." >&2
  return 1
}

#!/bin/sh
# Runs the compiler (the arguments) through ccache. Precompiled headers are made anew in each checkout, because
# they remember the times of its files; two builds of one differ in their bytes, so ccache is told a sum of the
# header's text instead, and checkouts share what is compiled with it.
case " $* " in
  *" -x c++-header "*) "$@" || exit ;;
  *) exec ccache "$@" ;;
esac
for word in "$@"; do
  case $before in
    -o) header=$word ;;
    -MF) parts=$word ;;
  esac
  before=$word
done
# The names stand between blanks; a blank of their own is "\ ".
sed -e 's/^ *//' -e 's/ *\\$//' -e 's/\([^\\]\) /\1\n/g' "$parts" | sed 's/\\\(.\)/\1/g' |
  grep -v -e ':$' -e /cmake_pch -e '^$' | tr '\n' '\0' | xargs -0 cat | sha256sum >"$header.sum"

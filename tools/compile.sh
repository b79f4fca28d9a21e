#!/bin/sh
# Runs the compiler (the arguments) through ccache. Two builds of the same precompiled header differ in their
# bytes, so ccache is told a sum of the header's text instead: checkouts then share what is compiled.
ccache "$@" || exit
case " $* " in *" -x c++-header "*) ;; *) exit 0 ;; esac
for word in "$@"; do
  case $before in
    -o) header=$word ;;
    -MF) parts=$word ;;
  esac
  before=$word
done
tr -d '\\' <"$parts" | tr -s ' ' '\n' | grep -v -e ':$' -e /cmake_pch -e '^$' | xargs cat | sha256sum >"$header.sum"

package dev.glimmora;

final class R {
  static final class drawable { static final int notice = 1; }
}

package dev.glimmora;

final class Game {}

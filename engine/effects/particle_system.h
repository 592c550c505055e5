// Many small pictures that are born, fly and fade: bursts, sparks, confetti.
//
//   {"class": "ParticleSystem", "Sprite": "effects/star", "Bursts": [{"Count": [12, 16]}],
//    "Life": [0.5, 0.9], "Speed": [2, 5], "Gravity": 4, "Size": [0.2, 0.4],
//    "SizeOverLife": [[0, 1], [1, 0]], "Colors": ["#FFC93C", "#FF6FB5"], "WhenOver": "Destroy"}
//
//   stars->Colors = {bubbleColor};
//   stars->Play();
//   stars->ShowAt(0.4f);          // scrubbed by something else: as it looks then
//
// - An effect is often several systems in one tree: the calls below also go to all active ones
//   further down.
// - How it looks depends on its seed and the time alone, not on the frames that led there.
// - Lengths, speeds and gravity are in units of the object: one that is twice as large throws its
//   particles twice as far.
// - On a canvas it needs a SortingOrder above the canvas's own.
#pragma once

#include "engine/data/values.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite.h"
#include "engine/math/random.h"

namespace engine {

// A value by chance between two. As data one number, or [1, 2].
struct Range {
  float Low = 0;
  float High = Low;

  constexpr bool operator==(const Range&) const = default;
  float Pick(Dice& dice) const { return dice.Range(Low, High); }
};
void ReadJson(base::JsonReader& reader, const base::Json& json, Range& value);

// So many at once. In a looping system, once in each round.
struct ParticleBurst {
  float Time = 0;
  Range Count{10};
};
FIELDS(ParticleBurst, Time, Count)

// Positions and velocities are in the world; in a system that takes its particles along, in the
// space of its object.
struct Particle {
  Vector3 Position;
  Vector3 Velocity;
  float Age = 0;
  float Life = 1;                 // its age at the end
  float Size = 1;                 // before SizeOverLife
  float Angle = 0;                // degrees
  float Spin = 0;                 // degrees in a second
  float Tumble = 0;               // the same for turns about its own horizontal axis
  float Tilt = 0;                 // which have led so far
  engine::Color Color;            // before ColorOverLife
  std::array<float, 4> Custom{};  // for whoever moves them

  float Progress() const { return Age / Life; }  // from 0 to 1
};

enum class WhenOver { Stay, Hide, Destroy };
ENUM_NAMES(WhenOver, Stay, Hide, Destroy)

class ParticleSystem : public Renderer {
 public:
  // --- When they are born
  bool PlaysByItself = true;  // each time that its object is activated
  float Delay = 0;
  float Duration = 1;  // of its births
  bool IsLooping = false;
  bool IsEmitting = true;  // while false, time passes without births
  float Rate = 0;          // so many in a second, one after the other
  std::vector<ParticleBurst> Bursts;
  int MaxParticles = 1000;
  // What becomes of the object when the last particle of the effect is gone.
  engine::WhenOver WhenOver = engine::WhenOver::Stay;
  uint32_t Seed = 0;  // 0: another one each time it is played

  // --- Where, and on which way: up, and this far to all sides of it (180: anywhere).
  float Spread = 180;
  bool IsFlat = true;       // all ways lie in the plane that faces the viewer
  Range Radius;             // how far on its way a particle starts
  Vector3 Box;              // or anywhere in there
  bool TakesAlong = false;  // its particles move with the object; else they stay in the world

  // --- How they fly
  Range Life{1};
  Range Speed{1};  // a negative one leads inwards
  float Gravity = 0;
  float Drag = 0;  // 1: after a second about a third of the speed is left

  // --- How they look
  Asset<engine::Sprite> Sprite;  // none: a white square
  Range Size{1};                 // its width
  Range Angle;
  Range Spin;
  Range Tumble;
  bool FacesWay = false;              // its upper side leads
  float Stretch = 0;                  // and it is longer by the way of so many seconds
  std::vector<engine::Color> Colors;  // each takes one of them
  Curve SizeOverLife;                 // both from 0 to 1, multiplied; empty ones change nothing
  Gradient ColorOverLife;

  // From the beginning. What still flies, flies on; a looping one that plays already isn't
  // disturbed.
  void Play();
  // No more births.
  void Stop();
  // The particles are gone at once.
  void Clear();
  // As it looks so many seconds after Play. It stays like that until it is played.
  void ShowAt(float seconds);
  // Whether there are or will be particles, here or further down.
  bool IsAlive() const;

  // Those that live, the oldest first. They may be changed.
  std::vector<Particle>& Particles() { return particles; }

  // Lets time pass for this one; each frame does it.
  void Advance(float seconds);

  Bounds WorldBounds() const override;
  void Draw(const Camera& camera, DrawList& list) override;

  void OnEnabled() override;
  void OnDisabled() override;
  static void Describe(Type<ParticleSystem>& type);

 private:
  enum class State { Idle, Playing, Fading, Shown };  // Fading: without births, to the last one
  void begin(State newState);
  void pass(double seconds);
  void emit(double then, double now);
  void bear(uint64_t source, uint64_t index, double age);
  void measure();
  uint64_t seed() const { return Seed != 0 ? Seed : chance; }
  float unit() const;
  Vector3 gravity() const;

  State state = State::Idle;
  double time = 0;      // since it was played
  uint64_t chance = 0;  // the seed, where none is given
  Vector3 origin;       // of the object when time passed last
  Vector3 velocity;     // and of it since then
  std::vector<Particle> particles;
  Bounds bounds;
  Mesh shape;

  friend FIELDS_OF(ParticleSystem, Renderer, PlaysByItself, Delay, Duration, IsLooping, IsEmitting,
                   Rate, Bursts, MaxParticles, WhenOver, Seed, Spread, IsFlat, Radius, Box,
                   TakesAlong, Life, Speed, Gravity, Drag, Sprite, Size, Angle, Spin, Tumble,
                   FacesWay, Stretch, Colors, SizeOverLife, ColorOverLife)
};

}  // namespace engine

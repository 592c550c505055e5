/*
 * Moves particles by exact formulas and draws them as quads that lie parallel to the screen. In
 * each frame the hook gives the enabled systems their time through Advance; pass then moves the
 * living, removes the dead, adds the births of that stretch and measures the bounds for
 * WorldBounds. ShowAt sends one long stretch through the same pass, so stepping and scrubbing
 * agree. That rests on births being computed from the time since begin, and the values of a
 * particle from the seed and its number.
 */
#include "engine/effects/particle_system.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"

namespace engine {

REGISTER_TYPE(ParticleSystem)
void ParticleSystem::Describe(Type<ParticleSystem>& type) {
  type.Operation("Play", &ParticleSystem::Play);
  type.Operation("Stop", &ParticleSystem::Stop);
  type.Operation("Clear", &ParticleSystem::Clear);
}

void ReadJson(base::JsonReader& reader, const base::Json& json, Range& value) {
  Vector2 ends;
  ReadJson(reader, json, ends);
  value = {ends.X, ends.Y};
}

namespace {

SteadyList<ParticleSystem*> active;

const FrameHook passing(Phase::Effects, [] {
  for (ParticleSystem* system : active.Now())
    if (system->IsRunning()) system->Advance(Time::Delta());
});

// What a stretch of time does to a particle. It is exact for any length, so that one long stretch
// leads to the same place as many short ones.
struct Flight {
  // Solves a constant pull with a drag proportional to speed: Keeps is the part of the speed that
  // is left, Reach the way that a speed of 1 covers, Fall the way that a pull of 1 adds. Drag 1
  // over one second gives 0.37, 0.63 and 0.37. Near zero the division by d breaks down, so the
  // formulas without drag step in; a negative Drag counts as none.
  Flight(double seconds, float drag) : Seconds(static_cast<float>(seconds)) {
    const double d = std::max(0.0f, drag);
    const bool isFree = d < 0.001;
    const double reach = isFree ? seconds : (1 - std::exp(-d * seconds)) / d;
    Keeps = static_cast<float>(1 - d * reach);
    Reach = static_cast<float>(reach);
    Fall = static_cast<float>(isFree ? seconds * seconds / 2 : (seconds - reach) / d);
  }

  void Move(Particle& particle, Vector3 gravity) const {
    // The place comes first, as it needs the velocity from the start of the stretch.
    particle.Position += particle.Velocity * Reach + gravity * Fall;
    particle.Velocity = particle.Velocity * Keeps + gravity * Reach;
    particle.Angle += particle.Spin * Seconds;
    particle.Tilt += particle.Tumble * Seconds;
    particle.Age += Seconds;
  }

  float Seconds, Keeps, Reach, Fall;
};

template <class Call>
void ForTree(const ParticleSystem& top, Call call) {
  for (ParticleSystem* system : top.Object().FindAllInChildren<ParticleSystem>()) call(*system);
}

}  // namespace

void ParticleSystem::OnEnabled() {
  active.Change().push_back(this);
  if (PlaysByItself && state == State::Idle) begin(State::Playing);
}

void ParticleSystem::OnDisabled() {
  std::erase(active.Change(), this);
  particles.clear();
  state = State::Idle;
}

void ParticleSystem::begin(State newState) {
  state = newState;
  // Living particles stay. With time at 0 the next pass takes the object as standing still, so a
  // jump before Play doesn't smear the births.
  time = 0;
  // Scrubbed, it must not look different each time.
  if (chance == 0 || newState == State::Playing) chance = Random::Bits();
}

void ParticleSystem::Play() {
  ForTree(*this, [](ParticleSystem& system) {
    // A looping system that plays goes on undisturbed; one that doesn't loop starts its births
    // again over what still flies. A scrubbed picture is cleared first.
    if (!system.IsRunning() || (system.IsLooping && system.state == State::Playing)) return;
    if (system.state == State::Shown) system.particles.clear();
    system.begin(State::Playing);
  });
}

void ParticleSystem::Stop() {
  ForTree(*this, [](ParticleSystem& system) {
    if (system.state == State::Playing) system.state = State::Fading;
  });
}

void ParticleSystem::Clear() {
  ForTree(*this, [](ParticleSystem& system) { system.particles.clear(); });
}

void ParticleSystem::ShowAt(float seconds) {
  ForTree(*this, [seconds](ParticleSystem& system) {
    system.particles.clear();
    system.begin(State::Shown);
    system.pass(seconds);
  });
}

bool ParticleSystem::IsAlive() const {
  bool isAlive = false;
  ForTree(*this, [&](const ParticleSystem& system) {
    isAlive = isAlive || system.state == State::Playing || !system.particles.empty();
  });
  return isAlive;
}

void ParticleSystem::Advance(float seconds) {
  if (state == State::Idle || state == State::Shown || seconds <= 0) return;
  pass(seconds);
  // Only after pass: a Fading system has no births, so turning earlier would lose those of the
  // last stretch. With Duration 0.05 and a step of 0.1, a burst at 0 still comes.
  if (state == State::Playing && !IsLooping && time >= Delay + Duration) state = State::Fading;
  // A system also waits for those further down. The tree is searched only once its own particles
  // are gone.
  if (state != State::Fading || !particles.empty() || IsAlive()) return;
  state = State::Idle;
  if (WhenOver == engine::WhenOver::Hide) Object().SetActive(false);
  if (WhenOver == engine::WhenOver::Destroy) Object().Destroy();
}

void ParticleSystem::pass(double seconds) {
  const Flight flight(seconds, Drag);
  const Vector3 down = gravity();
  // The old ones move before the births: bear already moves a new one by its age, and it would
  // otherwise fly twice.
  for (Particle& particle : particles) flight.Move(particle, down);
  std::erase_if(particles, [](const Particle& particle) { return particle.Age >= particle.Life; });

  const Vector3 place = Object().WorldPosition();
  // Before that it was only put in its place.
  velocity = time > 0 && seconds > 0 ? (place - origin) / static_cast<float>(seconds) : Vector3();
  origin = place;
  const double before = time;
  time += seconds;
  // Times count from the end of the Delay and are negative before it. Births missed while
  // IsEmitting is false aren't made up for, as the next stretch starts where this one ended.
  if (state != State::Fading && IsEmitting) emit(before - Delay, time - Delay);
  measure();
}

// Brings those to the world whose time has come since then, and who still live now.
void ParticleSystem::emit(double then, double now) {
  const auto bornBefore = static_cast<std::ptrdiff_t>(particles.size());
  const double longest = std::max(Life.Low, Life.High);
  // Whoever was born longer ago than the longest life is dead by now. So a looping system that
  // jumps to 100 s with lives up to 2 s looks only at births from 98 s on.
  const double first = std::max({then, now - longest, 0.0});
  const double end = IsLooping ? now : std::min<double>(now, Duration);
  const auto hasRoom = [this] { return static_cast<int>(particles.size()) < MaxParticles; };

  if (Rate > 0) {
    // A birth's number fixes its time. At Rate 10 and first 0.25 the cast gives 2, whose 0.2 is
    // skipped, and 3 at 0.3 is the first. One exactly at end is left to the next stretch, so none
    // comes twice.
    auto index = static_cast<uint64_t>(first * Rate);
    for (double birth; hasRoom() && (birth = static_cast<double>(index) / Rate) < end; ++index)
      if (birth >= first) bear(0, index, now - birth);
  }
  // At least 0.01, or a looping system with a Duration of 0 would divide by zero and never leave
  // the loop over rounds.
  const double round = std::max(Duration, 0.01f);
  for (size_t i = 0; i < Bursts.size(); ++i) {
    const ParticleBurst& burst = Bursts[i];
    auto index = static_cast<uint64_t>(std::max(0.0, (first - burst.Time) / round));
    for (double birth; (birth = burst.Time + static_cast<double>(index) * round) < end; ++index) {
      if (birth < first) continue;
      // The count depends on seed and round alone. In the numbers for bear the round fills the
      // upper 32 bits and the particle the lower, and source 0 is left to Rate.
      Dice dice(seed() + index);
      const auto count = static_cast<uint64_t>(std::max(0.0f, burst.Count.Pick(dice) + 0.5f));
      for (uint64_t n = 0; n < count && hasRoom(); ++n) bear(i + 1, index << 32 | n, now - birth);
      if (!IsLooping) break;
    }
  }
  // The oldest first, from whatever source.
  std::stable_sort(particles.begin() + bornBefore, particles.end(),
                   [](const Particle& a, const Particle& b) { return a.Age > b.Age; });
}

void ParticleSystem::bear(uint64_t source, uint64_t index, double age) {
  // Each particle has dice of its own, so its values don't depend on which others are born. The
  // order of the picks below is part of how a given Seed looks.
  Dice dice(seed() ^ (source + 1) * 0xD6E8FEB86659FD93u ^ (index + 1) * 0xA0761D6478BD642Fu);
  Particle particle;
  particle.Life = Life.Pick(dice);
  if (age >= particle.Life) return;

  const float turn = (IsFlat ? dice.Range(-Spread, Spread) : dice.Range(-180, 180)) * ToRadians;
  Vector3 direction(std::sin(turn), std::cos(turn));
  if (!IsFlat) {  // evenly over the cap of a ball
    // Equal slices of height cover equal areas of a ball: Spread 90 gives 0 to 1, the upper half,
    // and Spread 0 straight up.
    const float height = dice.Range(std::cos(std::min(Spread, 180.0f) * ToRadians), 1);
    const float width = std::sqrt(std::max(0.0f, 1 - height * height));
    direction = {direction.X * width, height, direction.Y * width};
  }
  // Evenly over the area.
  const float radius = std::sqrt(dice.Range(Radius.Low * Radius.Low, Radius.High * Radius.High));
  const Vector3 inBox =
      Box * Vector3(dice.Value() - 0.5f, dice.Value() - 0.5f, dice.Value() - 0.5f);
  particle.Position = direction * radius + inBox;
  particle.Velocity = direction * Speed.Pick(dice);
  particle.Size = Size.Pick(dice);
  particle.Angle = Angle.Pick(dice);
  particle.Spin = Spin.Pick(dice);
  particle.Tumble = Tumble.Pick(dice);
  particle.Tilt = particle.Tumble == 0 ? 0 : dice.Range(0, 360);
  if (!Colors.empty()) particle.Color = Colors[dice.Bits() % Colors.size()];
  if (!TakesAlong) {
    const Matrix& world = Object().WorldMatrix();
    // Back to where the object was at the birth, taking its movement as even: at velocity 10, one
    // aged 0.1 starts 1 behind.
    particle.Position = world.Point(particle.Position) - velocity * static_cast<float>(age);
    particle.Velocity = world.Direction(particle.Velocity);
    particle.Size *= unit();
  }
  Flight(age, Drag).Move(particle, gravity());
  particles.push_back(particle);
}

// How long a unit of the object is in the world.
float ParticleSystem::unit() const { return Object().WorldMatrix().Direction(Up).Length(); }

// In the object's space the world's down is turned back but not scaled, since the object's matrix
// does that when drawing. In the world it is scaled here.
Vector3 ParticleSystem::gravity() const {
  if (Gravity == 0) return {};
  const Vector3 down(0, -Gravity);
  return TakesAlong ? Object().WorldRotation().Inverse() * down : down * unit();
}

void ParticleSystem::measure() {
  if (particles.empty()) return;
  float growth = 1;
  for (const CurveKey& key : SizeOverLife.Keys) growth = std::max(growth, key.Value);
  if (Sprite) growth *= std::max(1.0f, Sprite->Size().Y / std::max(Sprite->Size().X, 0.001f));
  bounds = {particles[0].Position, particles[0].Position};
  float margin = 0;
  for (const Particle& particle : particles) {
    bounds.Enclose(particle.Position);
    margin = std::max(margin, particle.Size * growth + particle.Velocity.Length() * Stretch);
  }
  bounds = {bounds.Min - One * margin, bounds.Max + One * margin};
}

Bounds ParticleSystem::WorldBounds() const {
  if (particles.empty()) return {Object().WorldPosition(), Object().WorldPosition()};
  return TakesAlong ? Transformed(bounds, Object().WorldMatrix()) : bounds;
}

void ParticleSystem::Draw(const Camera& camera, DrawList& list) {
  if (particles.empty()) return;
  const Quaternion view = camera.Object().WorldRotation();
  const Vector3 right = view * Right, up = view * Up, normal = view * -Forward;
  const Matrix place = TakesAlong ? Object().WorldMatrix() : Matrix();
  const float scale = TakesAlong ? unit() : 1;

  const engine::Texture* texture = nullptr;
  engine::Rect uv{{0, 0}, {1, 1}};
  float aspect = 1;
  if (Sprite && Sprite->Texture) {
    texture = Sprite->Texture.Get();
    const engine::Rect pixels = Sprite->Pixels();
    const Vector2 whole(static_cast<float>(texture->Width), static_cast<float>(texture->Height));
    uv = {pixels.Min / whole, pixels.Size / whole};
    if (pixels.Size.X > 0) aspect = pixels.Size.Y / pixels.Size.X;
  }

  shape.Vertices.resize(particles.size() * 4);
  Vertex* corner = shape.Vertices.data();
  for (const Particle& particle : particles) {
    const float progress = particle.Progress();
    float width = particle.Size * scale;
    if (!SizeOverLife.Keys.empty()) width *= SizeOverLife.At(progress);
    float height = width * aspect;
    engine::Color color = particle.Color;
    if (!ColorOverLife.Keys.empty()) color = color * ColorOverLife.At(progress);

    // Its upward direction on the screen.
    Vector2 top(0, 1);
    if (FacesWay || Stretch != 0) {
      const Vector3 flight = place.Direction(particle.Velocity);
      const Vector2 seen(Dot(flight, right), Dot(flight, up));
      // Only movement across the screen lengthens: at Stretch 0.1 a seen speed of 5 adds 0.5.
      // Flying straight at the viewer leaves the picture upright.
      height += seen.Length() * Stretch;
      if (const Vector2 way = Normalized(seen); way != Vector2()) top = way;
    }
    if (particle.Angle != 0) {
      const float s = std::sin(particle.Angle * ToRadians),
                  c = std::cos(particle.Angle * ToRadians);
      top = {top.X * c - top.Y * s, top.X * s + top.Y * c};
    }
    if (particle.Tilt != 0) {  // seen from the side it is flat, and catches less light
      const float facing = std::cos(particle.Tilt * ToRadians);
      // Past 90 degrees the height turns negative, which puts the picture upside down. At 60 it is
      // half as high, with 0.86 of the light.
      height *= facing;
      const float light = 0.72f + 0.28f * std::abs(facing);
      color = {color.R * light, color.G * light, color.B * light, color.A};
    }
    const Vector3 middle = place.Point(particle.Position);
    const Vector3 toTop = (right * top.X + up * top.Y) * (height / 2);
    const Vector3 toSide = (right * top.Y - up * top.X) * (width / 2);
    const Vector2 end = uv.Max();
    *corner++ = {middle - toSide - toTop, uv.Min, color, normal};
    *corner++ = {middle + toSide - toTop, {end.X, uv.Min.Y}, color, normal};
    *corner++ = {middle + toSide + toTop, end, color, normal};
    *corner++ = {middle - toSide + toTop, {uv.Min.X, end.Y}, color, normal};
  }
  shape.Triangles.resize(particles.size() * 6);
  for (uint32_t i = 0; i < particles.size(); ++i)
    for (uint32_t k = 0; k < 6; ++k) shape.Triangles[i * 6 + k] = i * 4 + "\0\1\2\0\2\3"[k];
  // The corners are already in the world, so no further transform is given.
  list.Draw(shape, Matrix(), SharedMaterial(), texture);
}

}  // namespace engine

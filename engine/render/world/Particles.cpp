#include "engine/render/world/Particles.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/render/world/WorldShader.h"

namespace {
constexpr int steps = 60;  // a particle's life has so many steps, each with its size and colour

float OneOf(Range range) { return Random().Float(range.min, range.max); }
}  // namespace

Asset<Material> Particles::StandardMaterial() const { return WorldMaterials::Particle(); }

void Particles::OnEnable() {
  if (playOnEnable) Play();
}

void Particles::OnDisable() {
  Clear();
  Stop();
}

void Particles::Play() {
  State before = std::exchange(m_state, State::Playing);
  if (before == State::Stopped) Begin();
}

void Particles::Restart() {
  Clear();
  m_state = State::Playing;
  Begin();
}

void Particles::Begin() {
  m_time = m_due = 0;
  Emit(burst);
  for (float done = 0; done < ahead; done += 0.1f) Step(0.1f);
}

/// Where the next particle begins, and in which direction it flies. Both are in the particles' own space.
Particles::Start Particles::NextStart(float share) const {
  Random random;
  Start start{Vec3(0), Vec3(0, 1, 0)};
  if (shape == Shape::Sphere) {
    start.direction = random.OnSphere();
    start.place = start.direction * random.Float() * extent;
  } else if (shape == Shape::Circle) {
    float angle = 6.2831853f * (even && share >= 0 ? share : random.Float());
    start.direction = {std::cos(angle), 0, std::sin(angle)};
    start.place = start.direction * extent;
  } else {
    float angle = random.Float(0, 6.2831853f), tilt = glm::radians(spread) * std::sqrt(random.Float());
    start.direction = {std::sin(tilt) * std::cos(angle), std::cos(tilt), std::sin(tilt) * std::sin(angle)};
    start.place = Vec3(random.Float() - 0.5f, random.Float() - 0.5f, random.Float() - 0.5f) * extent;
  }
  return start;
}

void Particles::Add(const Start& start, float age) {
  if (int(m_live.size()) >= maximum) return;
  Particle& particle = m_live.emplace_back();
  particle.velocity = start.direction * OneOf(speed);
  particle.place = start.place + particle.velocity * age;
  particle.life = std::max(OneOf(life), 0.001f);
  particle.left = particle.life - age;
  particle.size = OneOf(diameter);
  particle.turn = OneOf(tilt);
  particle.spin = OneOf(spin);
  particle.colour = color;
  particle.middle = local ? Vec3(0) : object->transform.position();
}

void Particles::Emit(int count) {
  Matrix toWorld = local ? Matrix(1) : object->transform.WorldMatrix();
  for (int i = 0; i < count; i++) {
    Start start = NextStart(float(i) / float(count));
    Add({Vec3(toWorld * Vec4(start.place, 1)), Vec3(toWorld * Vec4(start.direction, 0))}, 0);
  }
}

void Particles::Trigger(size_t subEmitter, const Particle& particle) {
  if (subEmitter >= subEmitters.size() || !subEmitters[subEmitter]) return;
  Particles& other = *subEmitters[subEmitter];
  Vec3 inWorld = local ? object->transform.ToWorld(particle.place) : particle.place;
  Vec3 place = other.local ? other.object->transform.ToLocal(inWorld) : inWorld;
  for (int i = 0; i < other.burst; i++) {
    Start start = other.NextStart();
    other.Add({place + start.place, start.direction}, 0);
  }
}

/// Changes the way of all particles: forces, drag and wandering.
void Particles::Steer(float seconds) {
  float angle = glm::radians(swirl * seconds), cosine = std::cos(angle), sine = std::sin(angle);
  auto turned = [&](Vec3 v) { return Vec3(v.x * cosine - v.z * sine, v.y, v.x * sine + v.z * cosine); };
  for (Particle& particle : m_live) {
    if (swirl != 0) {
      particle.place = particle.middle + turned(particle.place - particle.middle);
      particle.velocity = turned(particle.velocity);
    }
    if (wander > 0) {  // each has its own rhythm, which is made from its lifetime
      float own = particle.life * 97, time = particle.left * 13;
      particle.velocity +=
          Vec3(std::sin(time + own), std::sin(time * 1.3f + own * 2), std::sin(time * 0.8f + own * 3)) * wander * seconds;
    }
    if (bounce >= 0 && particle.place.y < particle.size / 3 && particle.velocity.y < 0) particle.velocity.y *= -bounce;
  }
}

void Particles::Move(float seconds) {
  float kept = std::max(0.f, 1 - drag * seconds);
  if (swirl != 0 || wander > 0 || bounce >= 0) Steer(seconds);
  for (Particle& particle : m_live) {
    particle.left -= seconds;
    particle.velocity.y -= gravity * seconds;
    particle.velocity *= kept;
    particle.place += particle.velocity * seconds;
    particle.turn += particle.spin * seconds;
  }
  std::erase_if(m_live, [](const Particle& particle) { return particle.left < 0; });
}

void Particles::Step(float seconds) {
  if (m_state == State::Paused || seconds <= 0) return;
  Move(seconds);
  if (m_state == State::Stopped) return;
  m_time += seconds;
  if (duration > 0 && m_time >= duration) m_state = State::Stopped;
  if (rate <= 0) return;
  float until = duration > 0 ? std::min(m_time, duration) : m_time;
  m_due = std::max(m_due, until - seconds);  // if the rate was 0 for a while, no particles are made up for that
  if (m_due > until) return;
  Matrix toWorld = local ? Matrix(1) : object->transform.WorldMatrix();
  for (; m_due <= until; m_due += 1 / rate) {
    Start start = NextStart();
    Add({Vec3(toWorld * Vec4(start.place, 1)), Vec3(toWorld * Vec4(start.direction, 0))}, until - m_due);
  }
}

Box Particles::bounds() const {
  Box box;
  float largest = 0;
  if (onCanvas) return box;
  for (const Particle& particle : m_live) {
    box.Add(particle.place);
    largest = std::max(largest, particle.size + glm::length(particle.velocity) * stretch);
  }
  if (box.IsEmpty()) return box;
  box.low -= largest;
  box.high += largest;
  return local ? box.In(object->transform.WorldMatrix()) : box;
}

/// Reads the curves in advance, as reading them for each particle is slow.
void Particles::BakeLooks() {
  m_growth = growth;
  m_colours = colors;
  m_looks.clear();
  for (int i = 0; i <= steps; i++) {
    float age = float(i) / steps;
    Colour colour = colors.keys.empty() ? Colour() : colors.At(age);
    m_looks.push_back({growth.keys.empty() ? 1 : growth.At(age), PackColour(colour), colour});
  }
}

const std::vector<FlatCorner>& Particles::CornersFor(const View& view) {
  m_corners.clear();
  Vec2 low(0), high(1), shape(1);  // a particle's size is that of the picture's longer side
  if (sprite && sprite->texture) {
    Vec2 texture(sprite->texture->size());
    low = Vec2(sprite->corner) / texture;
    high = Vec2(sprite->corner + sprite->visible) / texture;
    shape = Vec2(sprite->visible) / float(std::max({sprite->visible.x, sprite->visible.y, 1}));
  }
  bool isMoved = local && !onCanvas;
  Matrix toWorld = isMoved ? object->transform.WorldMatrix() : Matrix(1);
  if (m_looks.empty() || growth != m_growth || colors != m_colours) BakeLooks();
  m_corners.reserve(m_live.size() * 4);
  for (const Particle& particle : m_live) {
    const Look& look = m_looks[size_t(Clamp01(1 - particle.left / particle.life) * float(steps))];
    float half = particle.size / 2 * look.size;
    Vec3 place = isMoved ? Vec3(toWorld * Vec4(particle.place, 1)) : particle.place;
    float cosine = 1, sine = 0;
    Vec3 way = isMoved ? Vec3(toWorld * Vec4(particle.velocity, 0)) : particle.velocity;
    bool isMirrored = faces && glm::dot(way, view.right) < 0;
    float left = isMirrored ? high.x : low.x, right = isMirrored ? low.x : high.x;
    if (headed) {
      Vec2 seen = Normalized(Vec2(glm::dot(way, view.right), glm::dot(way, view.up)));
      if (seen != Vec2(0)) cosine = seen.y, sine = -seen.x;
    } else if (particle.turn != 0) {
      float angle = glm::radians(particle.turn);
      cosine = std::cos(angle), sine = std::sin(angle);
    }
    Vec3 across = (view.right * cosine + view.up * sine) * half * shape.x;
    Vec3 up = (view.up * cosine - view.right * sine) * half * shape.y;
    if (stretch > 0) {
      way = Vec3(toWorld * Vec4(particle.velocity, 0));
      up = way * (stretch / 2) + Normalized(way) * half;
      across = Normalized(glm::cross(way, view.forward)) * half;
    }
    const Colour &own = particle.colour, &now = look.colour;
    uint32_t packed = own == Colour() ? look.packed : PackColour({own.r * now.r, own.g * now.g, own.b * now.b, own.a * now.a});
    m_corners.push_back({place - across - up, {left, low.y}, packed});
    m_corners.push_back({place - across + up, {left, high.y}, packed});
    m_corners.push_back({place + across + up, {right, high.y}, packed});
    m_corners.push_back({place + across - up, {right, low.y}, packed});
  }
  return m_corners;
}

void Particles::AddTo(PicturePrint& print) {
  if (m_live.empty()) return;
  Renderer::AddTo(print);
  print.Add(m_live.data(), m_live.size() * sizeof(Particle));
  if (local) print.Add(object->transform.WorldMatrix());
}

void Particles::Draw(const View& view) {
  static const PropertyId main = PropertyIdOf("_MainTex");
  Properties all = values;
  all.Set(main, sprite && sprite->texture ? sprite->texture : WhiteTexture());
  DrawFlat(CornersFor(view), *InUse(), all, -view.forward);
}

#include "game/tutorial/CharacterManager.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Input.h"

namespace {
constexpr float arrivalSeconds = 0.25f, departureSeconds = 0.2f;
constexpr float roomBesideText = 92;     // units
constexpr float patienceSeconds = 0.3f;  // seconds for which the guide stays while the next line is coming

int CountLetters(std::string_view text) {
  return int(std::ranges::count_if(text, [](char part) { return (part & 0xc0) != 0x80 && part != ' ' && part != '\n'; }));
}
}  // namespace

Task<> CharacterManager::DisplayMessage(Line line) {
  Place(line);
  bool isThere = m_state == State::VISIBLE || m_state == State::BUILDING_TEXT;
  m_isWanted = true;
  object->SetActive(true);
  Become(isThere ? State::BUILDING_TEXT : State::SHOWING);
  co_await Next(m_complete);
}

void CharacterManager::Place(const Line& line) {
  float edge = line.isAtRight ? 1.f : 0.f, inwards = line.isAtRight ? -1.f : 1.f;
  figure->transform.SetLocalScale({inwards, 1, 1});
  figure->rect()->SetAnchors({edge, 0}, {edge, 0});
  figure->rect()->SetPosition({inwards * figureSide, 0});
  speechBubble->rect()->SetAnchors({edge, 0}, {edge, 0});
  speechBubble->rect()->SetPivot({edge, 0});
  speechBubble->rect()->SetPosition({inwards * bubbleSide, bubbleHeight + line.textHeight});
  tipLeft->SetActive(!line.isAtRight);
  tipRight->SetActive(line.isAtRight);
  speechText->SetText(line.text);
  speechBubble->rect()->SetSize(0, line.hasAnswers ? line.mostWidth : WidthFor(line));
  m_waitsForTouch = line.waitsForTouch;
  letters->Show(0);
  m_typed = 0;
  m_letterCount = std::max(1, CountLetters(speechText->ShownText()));
  buttonsArea->SetActive(line.hasAnswers);
  for (GuideMood mood : {GuideMood::Point, GuideMood::Wave, GuideMood::Cheer, GuideMood::Wonder})
    animator->Set(NameOf(mood), mood == line.mood);
}

/// A width at which all lines are about equally long, so that no word stands alone in the last one.
float CharacterManager::WidthFor(const Line& line) const {
  constexpr float step = 12;
  float most = line.mostWidth - roomBesideText;
  Vec2 widest = speechText->PreferredSize(most);
  float width = speechText->PreferredSize(0).x;
  if (width > most) width /= std::ceil(width / most);
  while (width < most && speechText->PreferredSize(width).y > widest.y) width += step;
  return std::min(width, most) + roomBesideText + (line.waitsForTouch ? 50.f : 0.f);
}

void CharacterManager::Hide() {
  m_isWanted = false;
  m_secondsInState = 0;
}

void CharacterManager::Become(State state) {
  m_state = state;
  m_secondsInState = 0;
  animator->Set("Talks", state == State::BUILDING_TEXT);
  animator->Set("Shown", state != State::HIDING);
  speechBubble->SetActive(state == State::BUILDING_TEXT || state == State::VISIBLE);
  goOn->SetActive(state == State::VISIBLE && m_waitsForTouch);
}

void CharacterManager::OnUpdate(float seconds) {
  m_secondsInState += seconds;
  if (m_state == State::SHOWING && m_secondsInState >= arrivalSeconds) return Become(State::BUILDING_TEXT);
  if (m_state == State::BUILDING_TEXT) return m_isWanted ? Type(seconds) : Become(State::HIDING);
  if (m_state == State::VISIBLE && Pointer().pressed) {
    goOn->SetActive(false);  // she may stay, although nothing more happens at a touch
    touched();
  }
  if (m_state == State::VISIBLE && !m_isWanted && m_secondsInState > patienceSeconds) return Become(State::HIDING);
  if (m_state != State::HIDING || m_secondsInState < departureSeconds) return;
  Become(State::HIDDEN);
  object->SetActive(false);
}

void CharacterManager::Type(float seconds) {
  m_typed += seconds * lettersPerSecond;
  if (Pointer().pressed) m_typed = float(m_letterCount);
  float share = std::min(1.f, m_typed / float(m_letterCount));
  letters->Show(share);
  m_voice.Show(speechText->ShownText(), share);
  if (m_typed < float(m_letterCount)) return;
  Become(State::VISIBLE);
  m_complete();
}

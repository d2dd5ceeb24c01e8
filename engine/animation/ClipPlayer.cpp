#include "engine/animation/ClipPlayer.h"

bool ClipPlayer::Play(std::string name) {
  Asset<Clip> clip = !name.empty() ? FindClip(clips, name) : clips.empty() ? Asset<Clip>() : clips.front();
  if (!clip) return false;
  m_run.Start(clip, atEnd == AtEnd::AsTheClipSays ? clip->loop : atEnd == AtEnd::Loop);
  m_run.Show(*object, *clip, 0);  // the next step may only come after this frame's picture
  return true;
}

void ClipPlayer::Show(std::string_view name, float share) {
  if (Asset<Clip> clip = FindClip(clips, name)) m_run.Show(*object, *clip, clip->length * share);
}

void ClipPlayer::Add(Asset<Clip> clip, std::string name) {
  if (!name.empty() && clip && clip->name != name) {
    auto renamed = std::make_shared<Clip>(*clip);
    renamed->name = std::move(name);
    clip = Asset<Clip>::Of(std::move(renamed));
  }
  clips.push_back(std::move(clip));
}

void ClipPlayer::Remove(std::string_view name) {
  Asset<Clip> clip = FindClip(clips, name);
  if (m_run.clip() == clip) Stop();
  std::erase(clips, clip);
}

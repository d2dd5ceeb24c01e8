#include "game/figures/trainer/Character.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/render/world/Decal.h"
#include "game/figures/trainer/AgeApplier.h"
#include "game/figures/trainer/ColorAppliers.h"
#include "game/figures/trainer/EnsureNotNaked.h"
#include "game/records/tables/NameHash.h"

namespace {
constexpr const char* nothing = "none";  // the id of a piece that isn't there

template <class T> T At(const std::vector<T>& list, int index) {
  if (list.empty()) return {};
  return list[index >= 0 && size_t(index) < list.size() ? size_t(index) : 0];
}

::VisualDefs Without(const ::VisualDefs& all, const ::VisualDefs& left) {
  ::VisualDefs rest;
  for (const VisualDef& def : all)
    if (!std::ranges::count(left, def)) rest.push_back(def);
  return rest;
}
}  // namespace

void Character::Prepare() {
  if (std::exchange(m_prepared, true)) return;
  m_commonReferences = object->Get<CommonReferences>();
  m_ensureNotNaked = object->Get<EnsureNotNaked>();
  m_occlusion = object->Get<Occlusion>();
  m_ageApplier = object->Get<AgeApplier>();
}

// --- What is asked for ---

Task<> Character::Initialize(::Skin refSkin, ::Outfit refOutfit) {
  Latest::Ticket newest = m_looks.Begin();
  std::shared_ptr<Turns::Turn> turn = co_await m_turns.Wait();
  if (!newest) co_return;
  Prepare();
  co_await m_commonReferences->Retrieve();

  bool isFirst = m_equippedVisuals.empty(), newGender = refSkin.gender != m_skin.gender;
  m_skin = std::move(refSkin);
  ChooseRig();
  RepairSkin(m_skin);
  ::Skin skin = m_skin;
  co_await WearExactly(Resolve(UsableOutfit(std::move(refOutfit))));
  SetAge(skin.kidAdultBlendFactor);
  SetEyesColor(skin.eyesColorIndex);
  SetSkinColor(skin.skinColorIndex);
  if (isFirst) StandAtEase();
  if (newGender) GenderChangeEvent();
}

bool Character::HasFullBack() const {
  constexpr int back = 4;  // the layer of COLLAR on which capes, wings and backpacks hang
  return std::ranges::any_of(m_equippedVisuals, [](auto& def) { return def->OccupiesSlot(VisualSlots::COLLAR, back); });
}

/// Chooses a way of standing by the trainer's look. It begins at a random moment, so that no two blink or breathe together. If
/// there is something on the back, the hands stay away from it.
void Character::StandAtEase() {
  constexpr const char* stances[] = {"Idle", "IdleLeft", "IdleProud", "IdleShy"};
  size_t choices = HasFullBack() ? 2 : std::size(stances);
  const char* own = stances[uint32_t(NameHash(m_skin.eyebrowsId.text())) % choices];
  if (m_faceAnimator) m_faceAnimator->Play("Calm", 0, Random().Float());
  if (m_animator) m_animator->Play(m_animator->HasState(own) ? own : stances[0], 0, Random().Float());
}

void Character::SetSkinColor(int colorIndex) {
  m_skin.skinColorIndex = colorIndex;
  if (m_skinColorApplier) m_skinColorApplier->SetSkinColor();
  SkinColorPostChangeEvent();
}

void Character::SetEyesColor(int colorIndex) {
  m_skin.eyesColorIndex = colorIndex;
  if (m_eyesColorApplier) m_eyesColorApplier->SetIrisColor();
  IrisColorPostChangeEvent();
}

void Character::SetAge(float normalizedAge) {
  m_ageApplier->SetAge(normalizedAge);
  SizeChangeEvent();
}

void Character::PauseFacialAnimation() {
  if (!m_faceAnimator) return;
  m_faceAnimator->Play("Calm");  // so that the eyes are open
  m_faceAnimator->speed = 0;
}

void Character::PlayAnimation(const std::string& stateName) {
  if (m_animator) m_animator->Play(stateName);
}

// --- What is worn ---

bool Character::IsVisualEquipped(std::string_view visualId) const {
  return std::ranges::count(m_equippedVisuals, visualId, &CharacterVisualDef::Id) > 0;
}

VisualDef Character::GetFirstVisualEquippedOfCategory(std::string_view categoryTag) const {
  auto found = std::ranges::find(m_equippedVisuals, categoryTag, &CharacterVisualDef::categoryTag);
  return found == m_equippedVisuals.end() ? nullptr : *found;
}

::Outfit Character::Outfit() const {
  ::Outfit outfit;
  for (const VisualDef& def : m_equippedVisuals)
    if (def->IsClothing()) outfit.equippedClothes.push_back(def->Id);
  return outfit;
}

Colour Character::GetSkinColor() const { return At(m_commonReferences->Colors().skinColorOptions, m_skin.skinColorIndex); }
Colour Character::GetEyesColor() const { return At(m_commonReferences->Colors().irisColorOptions, m_skin.eyesColorIndex); }

Visual* Character::VisualOf(const VisualDef& def) const {
  auto found = m_equippedVisualsGOs.find(def);
  return found == m_equippedVisualsGOs.end() || !found->second ? nullptr : found->second->Get<Visual>();
}

Object* Character::GetHeadBone() const {
  auto head = m_boneMap.find("Head");
  return head == m_boneMap.end() ? nullptr : head->second.Get();
}

void Character::SetSkinColorApplier(SkinColorApplier& applier) { m_skinColorApplier = &applier; }
void Character::SetEyesColorApplier(EyesColorApplier& applier) { m_eyesColorApplier = &applier; }
void Character::RemoveSkinColorApplier(SkinColorApplier& applier) {
  if (m_skinColorApplier.Get() == &applier) m_skinColorApplier = {};
}
void Character::RemoveEyesColorApplier(EyesColorApplier& applier) {
  if (m_eyesColorApplier.Get() == &applier) m_eyesColorApplier = {};
}

// --- Which pieces make a look ---

void Character::ChooseRig() {
  const TrainerRig& rig = *(m_skin.gender == Gender::FEMALE ? female : male);
  m_animator = rig.animator;
  if (const Asset<Machine>& machine = InBattle ? rig.battle : rig.menu; m_animator && !(m_animator->machine() == machine))
    m_animator->SetMachine(machine);
  m_faceTransform = rig.face;
  m_faceAnimator = rig.face ? rig.face->Get<::Animator>() : nullptr;
  rig.reference->SetEnabled(false);  // only its bones are used
  m_boneMap = BoneUtils::GetBoneMap(*rig.reference);
  m_boneMap.emplace("Armature", rig.root);
  m_ageApplier->InitializeBoneScales();
}

bool Character::ValidateOutfitVisual(std::string_view id) const {
  VisualDef def = m_commonReferences->Find(id, m_skin.gender);
  return def && def->categoryTag != "HAIR";
}

void Character::RepairSkin(::Skin& skin) const {
  const ::Skin& standard = skin.gender == Gender::FEMALE ? Defaults().Skin_Female : Defaults().Skin_Male;
  for (auto part : {&::Skin::eyesId, &::Skin::eyebrowsId, &::Skin::mouthId, &::Skin::hairId})
    if (!ValidateOutfitVisual((skin.*part).text())) skin.*part = standard.*part;
}

::Outfit Character::UsableOutfit(::Outfit outfit) const {
  bool fits = std::ranges::all_of(outfit.equippedClothes, [&](const std::string& id) { return ValidateOutfitVisual(id); });
  if (outfit.NotEmpty() && fits) return outfit;
  return m_skin.gender == Gender::FEMALE ? Defaults().DefaultOutfit_Female : Defaults().DefaultOutfit_Male;
}

/// The pieces of the present skin with these clothes. If two need the same slot, the one with the higher priority stays, or else
/// the earlier one.
::VisualDefs Character::Resolve(const ::Outfit& outfit) const {
  std::string gender = m_skin.gender == Gender::FEMALE ? "Female" : "Male";
  std::vector<std::string> ids{gender + "_Body",         gender + "_Nose",      m_skin.eyesId.text(),
                               m_skin.eyebrowsId.text(), m_skin.mouthId.text(), m_skin.hairId.text()};
  ids.insert(ids.end(), outfit.equippedClothes.begin(), outfit.equippedClothes.end());
  ::VisualDefs target;
  for (const std::string& id : ids) {
    if (id == nothing) continue;
    if (VisualDef def = m_commonReferences->Find(id, m_skin.gender))
      target.push_back(def);
    else
      LogError("visualId {}  def for gender {} couldn't be found", id, NameOf(m_skin.gender));
  }
  std::ranges::stable_sort(target, std::greater(), &CharacterVisualDef::priorityInOutfit);
  for (size_t i = 0; i < target.size(); i++)
    for (size_t j = target.size(); --j > i;) {
      if (!target[j]->HasSlotsInCommonWith(*target[i])) continue;
      LogWarning("Discarded {} because it has slots in common with {}", target[j]->Id, target[i]->Id);
      target.erase(target.begin() + int64_t(j));
    }
  AddCovers(target);
  return target;
}

void Character::AddCovers(::VisualDefs& target) const {
  for (const VisualDef& cover : m_ensureNotNaked->GetVisualsToCoverNakedSlots(target))
    if (!std::ranges::count(target, cover)) target.push_back(cover);
}

// --- Putting on and taking off ---

Task<> Character::WearExactly(::VisualDefs target) {
  return ApplyEquipAndUnequip(Without(target, m_equippedVisuals), Without(m_equippedVisuals, target));
}

/// Loads the templates of these pieces. Those that can't be loaded are left out.
Task<Character::Pieces> Character::LoadPieces(::VisualDefs defs) {
  Pieces loaded;
  for (const VisualDef& def : defs) loaded.emplace_back(def, Assets().Load<TemplateData>(def->prefab));
  for (auto& [def, source] : loaded) {
    co_await source.Loaded();
    if (!source) LogError("Failed to load prefab for visualDef {}: {}", def->Id, source.failure());
  }
  std::erase_if(loaded, [](auto& piece) { return !piece.second; });
  co_return loaded;
}

/// Loads everything first, so that all pieces change at the same moment.
Task<> Character::ApplyEquipAndUnequip(::VisualDefs totalVisualsToEquip, ::VisualDefs totalVisualsToUnequip) {
  Pieces loaded = co_await LoadPieces(totalVisualsToEquip);
  if (loaded.size() < totalVisualsToEquip.size()) {  // something plain must take the place of a missing piece
    ::VisualDefs worn = Without(m_equippedVisuals, totalVisualsToUnequip);
    for (auto& [def, source] : loaded) worn.push_back(def);
    ::VisualDefs covered = worn;
    AddCovers(covered);
    Pieces covers = co_await LoadPieces(Without(covered, worn));
    loaded.insert(loaded.end(), covers.begin(), covers.end());
  }

  bool hadFullBack = HasFullBack();
  SetVisualsActive(false);
  for (const VisualDef& def : totalVisualsToUnequip) Despawn(def);
  for (auto& [def, source] : loaded) SpawnLoadedVisual(def, source);
  LayFaceOnHead();
  m_occlusion->ReapplyOcclusion();
  SetVisualsActive(true);
  if (hadFullBack != HasFullBack()) StandAtEase();
  OnVisualsChangedEvent();
}

void Character::SetVisualsActive(bool active) {
  for (auto& [def, visual] : m_equippedVisualsGOs)
    if (visual) visual->SetActive(active);
}

void Character::Despawn(const VisualDef& def) {
  if (Visual* visual = VisualOf(def)) visual->RemoveExtraBones(m_boneMap);
  world().Destroy(m_equippedVisualsGOs[def]);
  std::erase(m_equippedVisuals, def);
  m_equippedVisualsGOs.erase(def);
  m_templates.erase(def);
  m_occlusion->RemoveVisualOcclusion(def);
}

void Character::SpawnLoadedVisual(const VisualDef& def, const Template& source) {
  Object* parent = def->IsFacial() && m_faceTransform ? m_faceTransform.Get() : object;
  try {
    Ref<Object> spawned = world().Instantiate(source, parent, [&](Object& made) {
      made.transform.SetLocalPosition({0, 0, 0});
      if (def->IsFacial()) NameFacial(made, *def);
      Visual& visual = made.GetOrAdd<Visual>();
      visual.AddExtraBones(m_boneMap);
      visual.RemapBones(m_boneMap);
    });
    KeepInStep(*spawned);
    m_occlusion->AddVisualOcclusion(def, *spawned->Get<Visual>());
    m_equippedVisuals.push_back(def);
    m_equippedVisualsGOs[def] = spawned;
    m_templates[def] = source;
  } catch (const std::exception& failure) {
    LogError("{} could not be put on: {}", def->Id, failure.what());
    return;
  }
  if (def->IsFacial()) RestartFace();
  if (def->OccupiesSlot(VisualSlots::EYES, 0)) SetEyesColor(m_skin.eyesColorIndex);
  WriteIdBack(*def);
}

/// What is drawn on the face must follow the head's mesh, which differs between girls and boys.
void Character::LayFaceOnHead() {
  VisualDef body = GetFirstVisualEquippedOfCategory("BODY");
  Visual* visual = body ? VisualOf(body) : nullptr;
  SkinnedMesh* head = visual ? visual->object->Below<SkinnedMesh>(true) : nullptr;
  if (!head) return;
  for (Decal* drawn : object->AllBelow<Decal>(true)) drawn->onto = head->mesh();
}

/// Clips find the parts of the face by these names.
void Character::NameFacial(Object& visual, const CharacterVisualDef& def) const {
  visual.name = def.OccupiesSlot(VisualSlots::EYES, 0)       ? "Eyes"
                : def.OccupiesSlot(VisualSlots::EYEBROWS, 0) ? "Eyebrows"
                : def.OccupiesSlot(VisualSlots::MOUTH, 0)    ? "Mouth"
                                                             : "Nose";
}

/// If a piece has an animator of its own, that plays what the body's one does.
void Character::KeepInStep(Object& visual) const {
  ::Animator* own = visual.Get<::Animator>();
  if (!own || !m_animator) return;
  ::Animator::Now now = m_animator->State();
  own->SetMachine(m_animator->machine());
  if (!now.state.empty()) own->Play(now.state, 0, now.share);
}

/// Lets the face's animator find its new parts, and go on where it was.
void Character::RestartFace() {
  if (!m_faceAnimator) return;
  ::Animator::Now now = m_faceAnimator->State();
  m_faceAnimator->SetMachine(m_faceAnimator->machine());
  if (!now.state.empty()) m_faceAnimator->Play(now.state, 0, now.share);
}

void Character::WriteIdBack(const CharacterVisualDef& def) {
  if (def.OccupiesSlot(VisualSlots::EYES, 0))
    m_skin.eyesId = def.Id;
  else if (def.OccupiesSlot(VisualSlots::EYEBROWS, 0))
    m_skin.eyebrowsId = def.Id;
  else if (def.OccupiesSlot(VisualSlots::MOUTH, 0))
    m_skin.mouthId = def.Id;
  else if (def.OccupiesSlot(VisualSlots::HAIR, 0))
    m_skin.hairId = def.Id;
}

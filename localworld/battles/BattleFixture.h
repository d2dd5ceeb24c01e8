#pragma once
#include <fmt/format.h>

#include "engine/net/NetClient.h"
#include "game/battle/BattleMessages.h"
#include "game/battle/RoomInterestManagement.h"
#include "game/battle/classes.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameDataLookups.h"
#include "game/data/TestGameData.h"
#include "localworld/battles/BattleRoom.h"

/// A battle for a test or a tool, with its server and the first player's client. Both are in this process, and the caller lets
/// time pass. Only bots act by themselves. If the first player is a bot, the client only watches. Make a TestGameData before any
/// monsters.
class BattleFixture {
 public:
  /// A monster of the race with this name, with these skills.
  static std::shared_ptr<MonsterDataInBattle> Monster(std::string_view race, std::vector<int> skills, int level = 5) {
    static int number = 0;
    auto& races = Tables().MonsterDefs.AsList();
    auto monster =
        std::make_shared<MonsterDataInBattle>(*CreateMonster(std::ranges::find(races, race, &MonsterDef::name)->ID(), level));
    monster->monsterUID = "monster" + std::to_string(number++);
    for (int slot = 0; slot < 4; slot++) monster->SetSkill(slot, slot < int(skills.size()) ? skills[size_t(slot)] : -1);
    monster->MonsterSkinDataActive = MonsterSkinData(monster->monsterRaceID);
    return monster;
  }
  static Combatant Side(std::string name, std::vector<std::shared_ptr<MonsterDataInBattle>> monsters) {
    Combatant side;
    side.info.playerId = side.info.playerName = std::move(name);
    for (size_t i = 0; i < monsters.size(); i++) side.team.SetMonster(int(i), monsters[i]);
    return side;
  }

  /// A team of three monsters with random skills and attributes. Some are such as no player can have.
  static Combatant RandomSide(Random& random, std::string name) {
    std::vector<int> plain, turbos;
    for (const SkillDef& skill : Tables().SkillDefs)
      if (skill.name != "EnergyBlastBeam") (skill.isTurbo ? turbos : plain).push_back(skill.id);
    auto pick = [&](const std::vector<int>& from) { return from[size_t(random.Whole(0, int(from.size()) - 1))]; };
    std::vector<std::shared_ptr<MonsterDataInBattle>> monsters;
    for (int slot = 0; slot < 3; slot++) {
      const MonsterDef& race = Tables().MonsterDefs.AsList()[size_t(random.Whole(0, 47))];
      std::vector<int> skills;
      for (int skill = 0; skill < 4; skill++) skills.push_back(pick(skill < 3 ? plain : turbos));
      monsters.push_back(Monster(race.name, skills, random.Whole(1, 30)));
      monsters.back()->styleID = random.Whole(0, 4);
      for (Attribute attribute : AttributesArray)
        monsters.back()->attributeLevels[attribute] = ModifiableIntStat(random.Whole(0, 6));
    }
    return Side(std::move(name), monsters);
  }

  /// Lets time pass until the fight begins. The first player's client sees it.
  using MakeTransport = std::unique_ptr<Transport> (*)();
  BattleFixture(
      Combatant first, Combatant second, uint64_t seed = 1, MakeTransport transport = [] { return MakeMemoryTransport(); })
      : m_makeTransport(transport) {
    RegisterBattleClasses();
    server.interest = &world.Create("Interest")->Add<RoomInterestManagement>();
    server.Start(m_makeTransport(), 0);
    m_ids = {first.info.playerId, second.info.playerId};
    room = Make<BattleRoom>(server, std::array{std::move(first), std::move(second)}, seed);
    server.disconnected.Connect(server, [this](NetConnection& guest) { room->Leave(guest); });
    server.ready.Connect(server, [this](NetConnection& guest) {
      if (!room->Join(guest, m_ids[m_visitor])) room->Watch(guest);
    });
    Enter();
    while (!room->battle().IsFighting()) Pass(0.5f);
    Pass(0.2f);
  }

  /// Connects the first player's client. May be called again after it has stopped.
  void Enter() { Enter(client, 0); }
  /// Connects any other client, for the player of this side.
  void Enter(NetClient& guest, size_t side) {
    m_visitor = side;
    for (const char* made : {"Prefabs/Battle", "Prefabs/Player", "Prefabs/Monster"})
      guest.RegisterTemplate(Assets().Now<TemplateData>(made));
    BattleMessages::Handle(guest, guest);
    guest.connected.Disconnect(&guest);
    guest.connected.Connect(guest, [&guest] { guest.Ready(); });
    guest.Start(m_makeTransport(), "127.0.0.1", server.port());
    Pass(0.3f);
  }
  void Pass(float seconds) {
    for (int frames = RoundToInt(seconds / BattleRoom::tick); frames > 0; frames--) {
      room->Update(BattleRoom::tick);
      world.Frame(BattleRoom::tick);
    }
  }
  /// Lets time pass until this is true. False if it isn't after a minute.
  template <class F> bool PassUntil(F&& condition) {
    for (int i = 0; i < 1200 && !condition(); i++) Pass(BattleRoom::tick);
    return condition();
  }

  /// Something that must never happen in a battle, as the server sees it now. Empty if all is well.
  std::string Fault() const {
    for (size_t side : {0, 1}) {
      const MonsterController& monster = *room->player(side).Monster();
      StateTags state = monster.CurrentStateTag();
      bool mayStay = state == StateTags::IDLE || !room->battle().IsFighting();
      bool isSound = monster.CurHP() >= 0 && monster.CurHP() <= monster.MaxHP() && monster.CurMP() >= 0 &&
                     monster.CurMP() <= float(monster.MaxMP()) && glm::length(monster.Body().Position()) < 80 &&
                     (mayStay || monster.TimeInCurrentState() < 15);
      if (!isSound)
        return fmt::format("{} at {:.1f}, for {:.1f} s", Tell(monster), monster.Body().Position().z,
                           monster.TimeInCurrentState());
    }
    return "";
  }
  /// Lets all messages arrive, and says what the client still knows wrongly. Empty if there is nothing.
  std::string Difference(double secondsOnTheWay = 0) {
    for (int i = 0; i < 3; i++) world.Frame(0.001 + secondsOnTheWay / 2);
    std::string text;
    for (MonsterController* monster : {&mine(), &theirs()}) {
      const MonsterController& copy = Seen(*monster);
      if (Tell(copy) != Tell(*monster) || std::abs(copy.CurMP() - monster->CurMP()) > 0.5f)
        text += fmt::format("{} {:.1f} is seen as {} {:.1f}\n", Tell(*monster), monster->CurMP(), Tell(copy), copy.CurMP());
    }
    return text;
  }
  /// What the server and the client must know alike.
  static std::string Tell(const MonsterController& monster) {
    std::string text = fmt::format("{} {} {}/{}", monster.Data().nickName.text(), NameOf(monster.CurrentStateTag()),
                                   monster.CurHP(), monster.MaxHP());
    for (auto& buff : monster.Buffs().All()) text += fmt::format(" {}{}", buff->Def()->name, buff->BuffLevel);
    return text;
  }

  // `mine` and `theirs` are the server's monsters. Seen() gives the client's copy of one.
  MonsterController& monster(size_t side) const { return *room->player(side).Monster(); }
  MonsterController& mine() { return monster(0); }
  MonsterController& theirs() { return monster(1); }
  MonsterController& Seen(MonsterController& monster) { return dynamic_cast<MonsterController&>(*client.Find(monster.netId())); }
  Player& me() { return dynamic_cast<Player&>(*client.Find(room->player(0).netId())); }

  World world;
  NetServer server{world};
  NetClient client{world};
  Owned<BattleRoom> room;

 private:
  MakeTransport m_makeTransport;
  std::array<std::string, 2> m_ids;
  size_t m_visitor = 0;  // the side whose client is the next to come
};

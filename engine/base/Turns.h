#pragma once
#include <deque>

#include "engine/base/Task.h"

/// For work of which only the newest counts: Latest::Ticket mine = m_latest.Begin(); … co_await …; if (!mine) co_return;
class Latest {
 public:
  class Ticket {
   public:
    explicit operator bool() const { return *m_newest == m_number; }

   private:
    friend class Latest;
    Ticket(std::shared_ptr<int> newest) : m_newest(std::move(newest)), m_number(++*m_newest) {}
    std::shared_ptr<int> m_newest;
    int m_number;
  };
  Ticket Begin() { return Ticket(m_newest); }

 private:
  std::shared_ptr<int> m_newest = std::make_shared<int>(0);
};

/// For work that must be done one after the other: auto turn = co_await m_turns.Wait(); The next one begins when `turn` is gone.
class Turns {
 public:
  class Turn {
   public:
    Turn(const Turn&) = delete;
    ~Turn() { State::PassOn(m_turns); }

   private:
    friend class Turns;
    struct State {
      bool taken = false;
      std::deque<std::weak_ptr<TaskResult<std::shared_ptr<Turn>>>> queue;
      static void PassOn(const std::shared_ptr<State>& turns);
    };
    explicit Turn(std::shared_ptr<State> turns) : m_turns(std::move(turns)) {}
    std::shared_ptr<State> m_turns;
  };
  /// Waits until all earlier turns are gone.
  Task<std::shared_ptr<Turn>> Wait();

 private:
  std::shared_ptr<Turn::State> m_state = std::make_shared<Turn::State>();
};

#include "game/testscenes/SampleActions.h"

void SampleActions::Ask() {
  Ref<SampleActions> self = this;
  m_dialogs->ShowDialog("Sign out?", "You can come back at any time. Your monsters wait for you.",
                        [self](bool ok, Ref<IScreen> dialog) {
                          dialog->Close().Forget();
                          if (self) self->Tell(ok ? "See you soon!" : "Good that you stay");
                        });
}

namespace {
Task<> TakeTime() { co_await Seconds(1.5); }
}  // namespace

Task<> SampleActions::BuySlowly() {
  auto log = [](std::exception_ptr failure) { ReportFailure(failure, "a purchase"); };
  Task<> buying = TakeTime();
  m_cover->ShowLoadingCoverWhile(key(), buying, log).Forget();
  Task<> bought = m_blocking->BlockUserInteractionWhile(key(), buying, log);
  co_await bought;
  Tell("It is yours!");
}

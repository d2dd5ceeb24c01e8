#include "engine/base/Threads.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/profile/UserAccountPopup/AccountForm.h"
#include "game/ui/profile/classes.h"

TEST(UserAccountPopups, KeepTheAddressAndForgetThePassword) {
  Client client;
  SampleMenu::Prepare();
  RegisterProfileScreens();
  SampleMenu menu;
  Object& login = *menu.Show("UserAccountPopup").Find("Login");
  InputField& email = *login.Find("Email")->Get<InputField>();
  InputField& password = *login.Find("Password")->Get<InputField>();
  EXPECT_TRUE(password.IsPassword());
  email.Set("robin@example.com ");
  password.Set("secret");
  auto frames = [&] {
    for (int i = 0; i < 40; i++) {
      WaitForWorkers();
      client.world.Frame(0.05);
    }
  };
  login.Get<UILoginPopup>()->SumbitOnClick();
  frames();
  EXPECT_EQ(password.text(), "secret") << "nobody could come back to this player's game: that is asked first";
  client.world.First<UIGenericDialog>()->object->Find("Ok")->Get<Button>()->click();
  EXPECT_EQ(password.text(), "");
  EXPECT_FALSE(login.Find("Submit")->IsActive()) << "it could be sent twice";
  EXPECT_TRUE(login.Find("Busy")->IsActive());
  frames();
  EXPECT_TRUE(login.Find("Submit")->IsActive());
  EXPECT_NE(login.Find("Error")->Get<Label>()->text(), "");
  EXPECT_EQ(email.text(), "robin@example.com");

  password.Set("secret");
  menu.CloseAll().Forget();
  frames();
  menu.popups().OpenPopup("UserAccountPopup").Forget();
  frames();
  EXPECT_EQ(password.text(), "") << "somebody else may have the phone now";
  EXPECT_EQ(login.Find("Error")->Get<Label>()->text(), "");
  EXPECT_EQ(email.text(), "robin@example.com");

  Object& logout = *client.world.Named("UserAccountPopup")->Find("Logout");
  logout.SetActive(true);
  logout.Find("Leave")->Get<Button>()->click();
  EXPECT_FALSE(logout.Find("Ways")->IsActive()) << "who leaves can't stay any more";
  EXPECT_TRUE(logout.Find("Leaving")->IsActive());
}
